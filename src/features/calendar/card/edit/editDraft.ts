import type { CalendarEntryDetail } from '@/contracts/calendar';
import type { FamilyMember } from '@/contracts/members';
import type { TypedText } from '@/data/records/sharedText';
import { rewardAvailable, rewardOf } from '@/data/records/taskReward';
import { durationMinOf, type EventForm } from '@/time/eventForm';
import type { RewardValue } from '@/time/recordForm/draft';
import { DEFAULT_DURATION_MIN } from '@/time/recordForm/durations';
import { reachableReminders } from '@/time/recordForm/reminderReach';
import { remindersHere } from '@/time/recordForm/remindersHere';
import { DEFAULT_REPEAT_MONTHS, repeatKind } from '@/time/recordForm/repeats';
import { remindersToSend, timelyReminders } from '@/time/recordForm/timelyReminders';
import { isGivenAway, peopleNow, toggledPerson } from '@/time/recordForm/toggledPerson';
import { timeOfInstant } from '@/time/recordForm/wallTime';
import { isAllDayEvent, recordDay } from '@/time/recordTiming';
import type { Reminded } from '@/time/reminderMoment';
import { type WallDate, wallDateTimeToUtc, wallFromDayKey, wallWeekday } from '@/time/wallDate';

/** The values of the form's fields, in the same time zone as the card. */
export type EditDraft = Omit<EventForm, 'timeZone'> & {
  reward: RewardValue;
  onlyMine: boolean;
  weekdays: readonly number[] | null;
  /** The repeat's own last day. It wins over `months`. */
  until: WallDate | null;
  months: number;
};

/**
 * Only what the person has changed. All other fields follow the record, so saving never reverts
 * what somebody else changed while the form was open.
 */
export type Edits = Partial<EditDraft> & {
  /** The record's people when one of them was last tapped. */
  peopleBefore?: readonly string[];
  /** The people of all saves from this form. */
  peopleTried?: readonly string[];
  /** The people whom the record named while it was a secret, once one was tapped. */
  secretWith?: readonly string[];
  /** What the typed note replaces: the stored one, and the person's attempts to save hers. */
  noteBefore?: TypedText['over'];
};

type Person = Pick<FamilyMember, 'id' | 'role'>;

/** A record that is open in the form, with the edits made so far. */
export type Editing = {
  entry: CalendarEntryDetail;
  edits: Edits;
  me: (Person & Reminded) | null;
  members: ReadonlyMap<string, Person>;
  now: Date;
  /** The time zone in which the card shows the record. */
  timeZone: string;
};

type Stored = Pick<Editing, 'entry' | 'timeZone'>;

export function storedDraft({ entry, timeZone }: Stored): EditDraft {
  const { startsAt, endsAt, repeat } = entry;
  const isAllDay = isAllDayEvent(entry, timeZone);
  // An all-day event that gets a time starts out an hour long, not a day.
  const length = isAllDay ? DEFAULT_DURATION_MIN : durationMinOf(startsAt, endsAt);
  return {
    title: entry.title,
    date: recordDay(entry, timeZone),
    time: startsAt && !isAllDay ? timeOfInstant(startsAt, timeZone) : null,
    durationMin: entry.recordType === 'TASK' ? null : length,
    location: entry.location ?? '',
    description: entry.description ?? '',
    participantIds: entry.participantIds,
    reminderOffsetsMin: remindersHere(entry, timeZone),
    reward: rewardOf(entry),
    onlyMine: entry.visibility === 'PRIVATE',
    weekdays: repeat?.weekdays ?? null,
    until: repeat?.endsOn ? wallFromDayKey(repeat.endsOn) : null,
    months: DEFAULT_REPEAT_MONTHS,
  };
}

export function draftOf(editing: Editing): EditDraft {
  const { entry, edits, me } = editing;
  const draft = { ...storedDraft(editing), ...edits };
  const { participantIds: chosen = [], secretWith } = edits;
  const isShown = secretWith && isGivenAway(chosen, { secretWith, selfId: me?.id });
  return {
    ...draft,
    participantIds: peopleOf(entry, edits, me),
    onlyMine: draft.onlyMine && !isShown,
  };
}

function peopleOf(
  { participantIds: stored }: CalendarEntryDetail,
  edits: Edits,
  me: Editing['me'],
) {
  // The others are left out only while «Только я» is on, and nobody has been tapped since.
  if (edits.onlyMine && !edits.secretWith && me) return [me.id];
  const { participantIds: chosen, peopleBefore: over = stored, peopleTried: tried } = edits;
  return chosen ? peopleNow({ chosen, over, tried }, stored) : stored;
}

/** If «Каждую неделю» was chosen in this form, a new day also changes the repeat's weekday. */
export function dayPicked(
  chosen: Edits['weekdays'],
  day: WallDate | null,
  before: WallDate,
): Edits {
  if (!day) return { date: null, time: null };
  const isWeekly = chosen && repeatKind(chosen, before) === 'weekly';
  return { date: day, ...(isWeekly && { weekdays: [wallWeekday(day)] }) };
}

/**
 * A moved record, or one whose reminders were picked here, gets those that still come. Otherwise,
 * late ones are only hidden, and the record keeps them.
 */
export function remindersOf(editing: Editing) {
  const { edits, now, timeZone, me } = editing;
  const { date, time, reminderOffsetsMin: kept } = draftOf(editing);
  const start = date && wallDateTimeToUtc(date, time, timeZone);
  const startsAt = time && start;
  const isMoved = edits.date !== undefined || edits.time !== undefined;
  const isPicked = edits.reminderOffsetsMin !== undefined;
  const moment = { startsAt: start, timezone: timeZone, allDay: !time };
  const isFitted = (isMoved || isPicked) && !isForManyDays(editing);
  const fitted = isFitted ? timelyReminders(kept, moment, { now, me }) : kept;
  const saved = (isFitted && remindersToSend(kept, moment, { now, me })) || kept;
  return { startsAt, saved, shown: reachableReminders(fitted, startsAt, now) };
}

/** Whether the reminders also serve other days of a repeat. A single lesson is moved alone. */
function isForManyDays(editing: Editing): boolean {
  const { entry, edits } = editing;
  if (edits.weekdays) return mayRepeat(editing);
  return entry.recordType === 'TASK' && Boolean(entry.seriesId) && edits.weekdays !== null;
}

/** Only the author decides who sees a record. */
export const selfIdOf = ({ entry, me }: Editing) => (me?.id === entry.authorId ? me.id : null);

export const mayReward = (editing: Editing): boolean =>
  editing.entry.recordType === 'TASK' &&
  rewardAvailable(editing.me, draftOf(editing).participantIds, editing.members);

/** The repeat field can't show «5-го числа каждого месяца», nor an event without a last day. */
export function mayRepeat(editing: Editing): boolean {
  const { recordType, repeat } = editing.entry;
  const { date, reward } = draftOf(editing);
  if (repeat?.cadence) return false;
  if (recordType === 'TASK') return mayReward(editing) && reward.stars !== null;
  return date !== null && repeat?.endsOn !== null;
}

/** The author can't leave their own secret. */
export function personToggled(editing: Editing, memberId: string): Edits {
  const { entry, edits, me } = editing;
  const { onlyMine, participantIds } = draftOf(editing);
  if (onlyMine && memberId === me?.id && participantIds.includes(memberId)) return {};
  return {
    participantIds: toggledPerson(participantIds, memberId),
    peopleBefore: entry.participantIds,
    // Set although it is stored, too: a save that seems to fail may show the record to the family.
    ...(onlyMine && { onlyMine, secretWith: [...(edits.secretWith ?? []), ...participantIds] }),
  };
}

/** The lock decides anew, whoever was tapped before. */
export const lockTapped = (onlyMine: boolean): Edits => ({ onlyMine, secretWith: undefined });

export const noteTyped = ({ entry, edits }: Editing, description: string): Edits => ({
  description,
  noteBefore: edits.noteBefore ?? [entry.description ?? ''],
});
