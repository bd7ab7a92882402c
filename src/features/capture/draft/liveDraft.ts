import type { FamilyMember } from '@/contracts/members';
import type { ReminderValue } from '@/contracts/reminders';
import { usualReminders } from '@/contracts/rules/usualReminders';
import { rewardAvailable } from '@/data/records/taskReward';
import type {
  ComposerPreset,
  DraftEdits,
  RecordDraft,
  RecordKind,
  RewardValue,
} from '@/time/recordForm/draft';
import { remindersForRequest } from '@/time/recordForm/reminderChoices';
import { firstRepeatDay } from '@/time/recordForm/repeats';
import type { WallDate } from '@/time/wallDate';
import { applyEdits, editsOfPreset, isShownToSomebody } from '../phrase/edits';
import { isAsk, withKind } from '../phrase/kinds';

/** Everything that was set by hand in the ticket. */
export type Choices = {
  /** If null, the phrase decides. */
  kind: RecordKind | null;
  edits: DraftEdits;
  /** If null, the member's usual reminders apply; an empty list means none. */
  reminderPick: ReminderValue[] | null;
};

export const choicesOfPreset = (preset?: ComposerPreset | null): Choices => ({
  kind: preset?.kind ?? null,
  edits: editsOfPreset(preset),
  reminderPick: null,
});

type Household = {
  me: Pick<
    FamilyMember,
    'id' | 'role' | 'defaultRecordVisibility' | 'defaultReminderOffsetsMin'
  > | null;
  members: ReadonlyMap<string, Pick<FamilyMember, 'role'>>;
  today: WallDate;
  usualReward: RewardValue;
};

/** The draft read from the phrase, with the choices applied, and the member's defaults. */
export function liveDraft(heard: RecordDraft, choices: Choices, household: Household): RecordDraft {
  // «Напомни полить цветы» has no day: it goes to Тамиро, unless a record is wanted here.
  const isForRecord = choices.kind !== null || Boolean(choices.edits.day);
  const isTask = heard.kind === 'question' && heard.reminders && isForRecord;
  const read: RecordDraft = isTask ? { ...heard, kind: 'task' } : heard;
  const draft = withChoices(read, choices, household);
  const isLeftToWords = choices.kind === null && choices.edits.reward === undefined;
  // A task repeats only for stars. Without them, a phrase about repeating becomes an event.
  const isCutShort = draft.kind === 'task' && read.repeat && !draft.reward?.stars;
  return isLeftToWords && isCutShort
    ? withChoices(read, { ...choices, kind: 'event' }, household)
    : draft;
}

function withChoices(
  read: RecordDraft,
  { kind, edits, reminderPick }: Choices,
  { me, members, today, usualReward }: Household,
): RecordDraft {
  const typed = kind && !isAsk(read) ? withKind(read, kind, today) : read;
  // «Только для меня» removes the people for whom the composer was opened.
  const isAlone = typed.onlyMine && edits.onlyMine === undefined && !edits.secretWith;
  const chosen = isAlone ? { ...edits, added: [] } : edits;
  const draft = applyEdits(typed, { ...chosen, onlyMine: isOnlyMine(typed, chosen, me) }, today);
  const earnsStars = draft.kind === 'task' && rewardAvailable(me, draft.participantIds, members);
  const reward = earnsStars ? (edits.reward ?? read.reward ?? usualReward) : undefined;
  const reminders = remindersOf(draft, reminderPick, me);
  return { ...draft, reward, reminders, day: firstDayOf({ ...draft, reward }) };
}

/** Undefined if the service applies the member's default. */
function isOnlyMine(
  typed: RecordDraft,
  edits: DraftEdits,
  me: Household['me'],
): boolean | undefined {
  const doing = typed.kind === 'task' ? typed.participantIds : [];
  // Somebody who is given a task has to see it, whatever its author's default visibility is.
  const isGiven = doing.some((id) => id !== me?.id && !edits.dropped.includes(id));
  const usual = me?.defaultRecordVisibility === 'PRIVATE' ? !isGiven : undefined;
  const isSecret = edits.onlyMine ?? typed.onlyMine ?? usual;
  return isSecret && !isShownToSomebody(edits, me?.id);
}

/** Undefined if the member's usual reminders apply as they are. */
function remindersOf(
  { kind, time, repeat, reminders: asked }: RecordDraft,
  picked: Choices['reminderPick'],
  me: Household['me'],
): ReminderValue[] | undefined {
  if (kind !== 'event' && kind !== 'task') return asked;
  const usual = me?.defaultReminderOffsetsMin ?? [];
  const suited = usualReminders(usual, {
    isEvent: kind === 'event',
    hasTime: time !== null,
    repeat: repeat && { weekdays: repeat },
  });
  const unpicked = asked ?? (suited === usual ? undefined : suited);
  return remindersForRequest(picked, unpicked ?? usual) ?? unpicked;
}

/** A series begins on the first day that belongs to it, whichever day was named or chosen. */
function firstDayOf({ kind, day, repeat, reward }: RecordDraft): WallDate | null {
  const repeats = kind === 'event' || (kind === 'task' && Boolean(reward?.stars));
  return day && repeat && repeats ? firstRepeatDay(day, repeat) : day;
}
