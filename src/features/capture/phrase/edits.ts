import type { ComposerPreset, DraftEdits, RecordDraft } from '@/time/recordForm/draft';
import { repeatKind } from '@/time/recordForm/repeats';
import { isGivenAway } from '@/time/recordForm/toggledPerson';
import { dayKey, type WallDate, wallWeekday } from '@/time/wallDate';

export const NO_EDITS: DraftEdits = { added: [], dropped: [], location: '', note: '' };

/** A preset's day is an edit, so that no typed day replaces it. */
export const editsOfPreset = (preset?: ComposerPreset | null): DraftEdits => ({
  ...NO_EDITS,
  ...(preset?.day && { day: preset.day }),
  added: preset?.participantIds ?? [],
});

/** What was set by hand overrides the phrase. Of a purchase, only its visibility can be set. */
export function applyEdits(draft: RecordDraft, edits: DraftEdits, today: WallDate): RecordDraft {
  if (draft.kind === 'purchase') return { ...draft, onlyMine: edits.onlyMine };
  if (draft.kind !== 'event' && draft.kind !== 'task') return draft;
  const { added, dropped, repeat, beforePrivate: _, secretWith: __, ...fields } = edits;
  // Null is a choice («Без срока»); undefined means unchanged.
  const chosen = Object.entries(fields).filter(([, value]) => value !== undefined);
  const edited: RecordDraft = { ...draft, ...Object.fromEntries(chosen) };
  const time = edited.day ? edited.time : null;
  // «С 10 по 20 января» holds until another day or an hour is chosen.
  const isOtherDay = edits.day && draft.day && dayKey(edits.day) !== dayKey(draft.day);
  const isShortened = !draft.time && (time || isOtherDay);
  return {
    ...edited,
    ...(repeat !== undefined && {
      repeat: repeat === 'weekly' ? [wallWeekday(edited.day ?? today)] : repeat,
    }),
    time,
    durationMin: (time && edits.durationMin) ?? (isShortened ? undefined : draft.durationMin),
    participantIds: union(draft.participantIds, added).filter((id) => !dropped.includes(id)),
  };
}

/** The edit for a chosen repeat. «Каждую неделю» stays weekly when another day is chosen. */
export const repeatPicked = (weekdays: number[] | null, day: WallDate): DraftEdits['repeat'] =>
  repeatKind(weekdays, day) === 'weekly' ? 'weekly' : weekdays;

/** The edit for a chosen day. */
export const dayPicked = (
  day: WallDate | null,
  shown: Pick<RecordDraft, 'day' | 'repeat'>,
): Partial<DraftEdits> =>
  shown.day && repeatKind(shown.repeat, shown.day) === 'weekly'
    ? { day, repeat: 'weekly' }
    : { day };

/** The edit for a tap on a person. The author can't leave their own secret. */
export function memberToggled(
  edits: DraftEdits,
  { onlyMine, participantIds: shown }: RecordDraft,
  memberId: string,
  selfId: string | undefined,
): DraftEdits {
  const isOn = shown.includes(memberId);
  if (onlyMine && isOn && memberId === selfId) return edits;
  const { dropped, secretWith = [] } = edits;
  // Without those whom «только для меня» has removed.
  const added = edits.added.filter((id) => shown.includes(id));
  return {
    ...edits,
    ...(onlyMine && { secretWith: union(secretWith, shown), beforePrivate: undefined }),
    ...(isOn
      ? { added: without(added, memberId), dropped: union(dropped, [memberId]) }
      : { added: union(added, [memberId]), dropped: without(dropped, memberId) }),
  };
}

/** Whether somebody was added to a secret by hand. */
export const isShownToSomebody = ({ added, secretWith }: DraftEdits, selfId: string | undefined) =>
  isGivenAway(added, { secretWith, selfId });

type PrivacySwitch = { onlyMine: boolean; selfId: string | undefined; participantIds: string[] };

/** «Только я» removes everybody else; switched off, it restores them. */
export function privacySwitched(
  edits: DraftEdits,
  { onlyMine, selfId, participantIds }: PrivacySwitch,
): DraftEdits {
  const { added, dropped, beforePrivate } = edits;
  const switched = { ...edits, onlyMine, secretWith: undefined };
  if (!onlyMine) return { ...switched, ...beforePrivate, beforePrivate: undefined };
  if (!selfId) return switched;
  return {
    ...switched,
    beforePrivate: beforePrivate ?? { added, dropped },
    added: [selfId],
    dropped: without(union(dropped, participantIds), selfId),
  };
}

const union = (first: string[], second: string[]) => [...new Set([...first, ...second])];

const without = (ids: string[], memberId: string) => ids.filter((id) => id !== memberId);
