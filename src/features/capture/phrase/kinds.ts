import type { PhrasePeople } from '@/contracts/rules/phrase/people/people';
import { purchaseItems } from '@/contracts/rules/phrase/shopping/purchaseItems';
import type {
  AskKind,
  ComposerPreset,
  DraftKind,
  RecordDraft,
  RecordKind,
} from '@/time/recordForm/draft';
import type { WallDate } from '@/time/wallDate';

export const KIND_LABEL: Record<RecordKind, string> = {
  event: 'Событие',
  task: 'Задача',
  purchase: 'Покупка',
};

export const isAskKind = (kind: DraftKind): kind is AskKind =>
  kind === 'question' || kind === 'edit';

/** It is sent to Тамиро instead of being saved as a record. */
export const isAsk = (draft: RecordDraft): boolean => isAskKind(draft.kind);

export function nextKind(kind: DraftKind): RecordKind {
  if (kind === 'event') return 'task';
  return kind === 'task' ? 'purchase' : 'event';
}

/** It has enough content to be saved. */
export function draftReady(draft: RecordDraft | null): boolean {
  if (!draft || isAsk(draft)) return false;
  return draft.kind === 'purchase' ? draft.items.length > 0 : draft.title.trim() !== '';
}

/** The ticket of a composer that a screen has opened, before anything is typed. */
export const presetDraft = ({ kind, day }: ComposerPreset, today: WallDate): RecordDraft => ({
  kind,
  title: '',
  day: day ?? (kind === 'event' ? today : null),
  time: null,
  repeat: null,
  participantIds: [],
  items: [],
});

/** The same text as another kind of record. */
export function withKind(draft: RecordDraft, kind: RecordKind, today: WallDate): RecordDraft {
  const { title, items, day, people } = draft;
  if (kind === 'purchase') {
    return { ...draft, kind, items: items.length > 0 ? items : purchaseItems(title) };
  }
  return {
    ...draft,
    kind,
    title: items.length > 0 ? items.join(', ') : title,
    day: day ?? (kind === 'event' ? today : null),
    participantIds: people ? peopleOf(kind, people) : draft.participantIds,
    items: [],
  };
}

/** A child who is only mentioned, as in «забрать Асю», has nothing to do. */
export const peopleOf = (kind: DraftKind, { named, doing }: PhrasePeople): string[] =>
  kind === 'task' ? doing : named;
