import type { FamilyMember } from '@/contracts/members';
import type { ReminderValue } from '@/contracts/reminders';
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
import { applyEdits, editsOfPreset } from '../phrase/edits';
import { isAsk, withKind } from '../phrase/kinds';

/** All that a hand has set on the ticket. */
export type Choices = {
  /** Null follows the phrase. */
  kind: RecordKind | null;
  edits: DraftEdits;
  /** Null leaves the member's usual reminders; an empty list is a choice of none. */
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

/** A reading with the choices laid over it, and the member's habits where nothing was chosen. */
export function liveDraft(heard: RecordDraft, choices: Choices, household: Household): RecordDraft {
  // «Напомни полить цветы» goes to Тамиро for want of a day, unless the line is there for a record.
  const isForRecord = choices.kind !== null || Boolean(choices.edits.day);
  const isTask = heard.kind === 'question' && heard.reminders && isForRecord;
  const read: RecordDraft = isTask ? { ...heard, kind: 'task' } : heard;
  const draft = withChoices(read, choices, household);
  const isLeftToWords = choices.kind === null && choices.edits.reward === undefined;
  // A task repeats only for stars. Without them, what was said to repeat does so as an event.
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
  // Whoever is given a task has to see it, whatever its author's habit is.
  const given = (kind ?? read.kind) === 'task' ? read.participantIds : [];
  const isGiven = [...given, ...edits.added].some((id) => id !== me?.id);
  const usualPrivacy = me?.defaultRecordVisibility === 'PRIVATE' ? !isGiven : undefined;
  const onlyMine = edits.onlyMine ?? read.onlyMine ?? usualPrivacy;
  const draft = applyEdits(
    kind && !isAsk(read) ? withKind(read, kind, today) : read,
    {
      ...edits,
      onlyMine,
      // «Только для меня» sends away whomever the line was opened for.
      added: read.onlyMine && edits.onlyMine === undefined ? [] : edits.added,
      reminders: remindersForRequest(
        reminderPick,
        read.reminders ?? me?.defaultReminderOffsetsMin ?? [],
      ),
    },
    today,
  );
  const earnsStars = draft.kind === 'task' && rewardAvailable(me, draft.participantIds, members);
  const reward = earnsStars ? (edits.reward ?? usualReward) : undefined;
  return { ...draft, reward, day: firstDayOf({ ...draft, reward }) };
}

/** Whichever day was named or tapped, a series begins on the first that belongs to it. */
function firstDayOf({ kind, day, repeat, reward }: RecordDraft): WallDate | null {
  const repeats = kind === 'event' || (kind === 'task' && Boolean(reward?.stars));
  return day && repeat && repeats ? firstRepeatDay(day, repeat) : day;
}
