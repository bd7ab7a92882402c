import type { CalendarEntry, CreateEventRequest } from '@/contracts/calendar';
import { DEFAULT_DAY_REMINDER_MINUTE } from '@/contracts/constants';
import type { FamilyMember } from '@/contracts/members';
import { isReminderAt, type ReminderValue, reminderAtCode } from '@/contracts/reminders';
import { knownTimezone } from '@/contracts/rules/timezone';
import { type Instant, MS_PER_MINUTE, toMs } from '@/contracts/rules/zonedTime';
import { wallDateTimeToUtc, wallOfInstant } from '../wallDate';
import { fitReminders } from './reminderReach';
import { timeOfMinute } from './wallTime';

type Start = Pick<CalendarEntry, 'timezone' | 'allDay'> & { startsAt: Instant | null };

export type Habit = { now: Date; dayReminderMinute?: number };

/** For a day whose morning is over. */
const EVENING = [19 * 60, 21 * 60];

/**
 * What becomes of a member's usual reminders, for a record that may be near: «за день» is over for
 * tomorrow morning. A day without a time reminds at `dayReminderMinute`, or else in the evening.
 * The very list that came in: they all come.
 */
export function timelyReminders<List extends readonly ReminderValue[]>(
  usual: List,
  { startsAt, timezone: timeZone, allDay }: Start,
  { now, dayReminderMinute = DEFAULT_DAY_REMINDER_MINUTE }: Habit,
): List | ReminderValue[] {
  if (!startsAt) return usual;
  if (!allDay) return fitReminders(usual, new Date(toMs(startsAt)), now);
  const day = wallOfInstant(startsAt, { timeZone });
  const morning = wallDateTimeToUtc(day, timeOfMinute(dayReminderMinute), timeZone);
  if (!morning) return usual;
  const minutesLeft = (morning.getTime() - now.getTime()) / MS_PER_MINUTE;
  const inTime = usual.filter((value) => isReminderAt(value) || value < minutesLeft);
  if (inTime.length === usual.length) return usual;
  if (inTime.length > 0) return inTime;
  if (minutesLeft > 0) return [0];
  const isAhead = (minute: number) => minute - dayReminderMinute + minutesLeft > 0;
  return EVENING.filter(isAhead)
    .slice(0, 1)
    .map((minute) => reminderAtCode(minute));
}

/**
 * What a request has to name of them. Undefined while all of them come, and also where none would:
 * an empty list is a wish for no reminders.
 */
export function remindersToSend(
  wished: readonly ReminderValue[],
  start: Start,
  habit: Habit,
): ReminderValue[] | undefined {
  const timely = timelyReminders(wished, start, habit);
  return timely === wished || timely.length === 0 ? undefined : [...timely];
}

type Author = Pick<
  FamilyMember,
  'timezone' | 'defaultReminderOffsetsMin' | 'dayReminderMinute'
> | null;

/**
 * A new record as it goes out. The service takes the member's usual reminders at their word, so that
 * «за день» would never come for tomorrow morning. For a series they are left to it: what is too late
 * for the first day still comes before all the others.
 */
export function withTimelyReminders(
  record: CreateEventRequest,
  author: Author,
  now = new Date(),
): CreateEventRequest {
  const { startsAt = null, allDay, repeat, reminderOffsetsMin } = record;
  if (repeat) return record;
  const timely = remindersToSend(
    reminderOffsetsMin ?? author?.defaultReminderOffsetsMin ?? [],
    { startsAt, allDay, timezone: knownTimezone(author?.timezone) },
    { now, dayReminderMinute: author?.dayReminderMinute },
  );
  return timely ? { ...record, reminderOffsetsMin: timely } : record;
}
