import type { ComposerPreset, DraftEdits, RecordDraft } from '@/time/recordForm/draft';
import { repeatKind } from '@/time/recordForm/repeats';
import { type WallDate, wallWeekday } from '@/time/wallDate';

export const NO_EDITS: DraftEdits = { added: [], dropped: [], location: '', note: '' };

/** A preset's day is an edit, so no typed day replaces the one that the line was opened for. */
export const editsOfPreset = (preset?: ComposerPreset | null): DraftEdits => ({
  ...NO_EDITS,
  ...(preset?.day && { day: preset.day }),
  added: preset?.participantIds ?? [],
});

/** What was set by hand beats what the phrase says. Of a purchase, only who sees it can be set. */
export function applyEdits(draft: RecordDraft, edits: DraftEdits, today: WallDate): RecordDraft {
  if (draft.kind === 'purchase') return { ...draft, onlyMine: edits.onlyMine };
  if (draft.kind !== 'event' && draft.kind !== 'task') return draft;
  const { added, dropped, repeat, beforePrivate: _, ...fields } = edits;
  // Null is a choice («Без срока»); only what is undefined was left alone.
  const chosen = Object.entries(fields).filter(([, value]) => value !== undefined);
  const edited: RecordDraft = { ...draft, ...Object.fromEntries(chosen) };
  return {
    ...edited,
    ...(repeat !== undefined && {
      repeat: repeat === 'weekly' ? [wallWeekday(edited.day ?? today)] : repeat,
    }),
    time: edited.day ? edited.time : null,
    participantIds: union(draft.participantIds, added).filter((id) => !dropped.includes(id)),
  };
}

/** What a tap on a repeat means: «Каждую неделю» goes along when another day is chosen. */
export const repeatPicked = (weekdays: number[] | null, day: WallDate): DraftEdits['repeat'] =>
  repeatKind(weekdays, day) === 'weekly' ? 'weekly' : weekdays;

/** What a tap on a day means. */
export const dayPicked = (
  day: WallDate | null,
  shown: Pick<RecordDraft, 'day' | 'repeat'>,
): Partial<DraftEdits> =>
  shown.day && repeatKind(shown.repeat, shown.day) === 'weekly'
    ? { day, repeat: 'weekly' }
    : { day };

/** A tap on a person. A private record is its author's alone: anybody else makes it the family's. */
export function memberToggled(
  edits: DraftEdits,
  draft: RecordDraft,
  memberId: string,
  selfId: string | undefined,
): DraftEdits {
  if (draft.onlyMine && memberId === selfId) return edits;
  const { added, dropped } = edits;
  return {
    ...edits,
    ...(draft.onlyMine && { onlyMine: false, beforePrivate: undefined }),
    ...(draft.participantIds.includes(memberId)
      ? { added: without(added, memberId), dropped: union(dropped, [memberId]) }
      : { added: union(added, [memberId]), dropped: without(dropped, memberId) }),
  };
}

type PrivacySwitch = { onlyMine: boolean; selfId: string | undefined; participantIds: string[] };

/** «Только я» sends everybody else away; switched off, it brings them back. */
export function privacySwitched(
  edits: DraftEdits,
  { onlyMine, selfId, participantIds }: PrivacySwitch,
): DraftEdits {
  const { added, dropped, beforePrivate } = edits;
  if (!onlyMine) return { ...edits, ...beforePrivate, onlyMine, beforePrivate: undefined };
  if (!selfId) return { ...edits, onlyMine };
  return {
    ...edits,
    onlyMine,
    beforePrivate: beforePrivate ?? { added, dropped },
    added: [selfId],
    dropped: without(union(dropped, participantIds), selfId),
  };
}

const union = (first: string[], second: string[]) => [...new Set([...first, ...second])];

const without = (ids: string[], memberId: string) => ids.filter((id) => id !== memberId);
