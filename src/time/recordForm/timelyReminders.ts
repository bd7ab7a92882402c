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

/** For a day whose morning reminder is already too late. */
const EVENING = [19 * 60, 21 * 60];

/**
 * Adapts a member's usual reminders to a record that may be near: «за день» is too late for
 * tomorrow morning. All-day records remind at `dayReminderMinute`, or else in the evening. Returns
 * the same list if all reminders are in time.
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
 * The reminders to send. Undefined if all usual ones are in time, but also if none is: an empty
 * list would mean that the member wants no reminders.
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
 * Sets the reminders of a new record. The service would use the member's usual ones unchanged, and
 * «за день» is too late for tomorrow morning. A series keeps the usual ones: those that are too
 * late for its first day are in time for the others.
 */
export function withTimelyReminders<Wish extends CreateEventRequest>(
  record: Wish,
  author: Author,
  now = new Date(),
): Wish {
  const { startsAt = null, allDay, repeat, reminderOffsetsMin } = record;
  if (repeat) return record;
  const timely = remindersToSend(
    reminderOffsetsMin ?? author?.defaultReminderOffsetsMin ?? [],
    { startsAt, allDay, timezone: knownTimezone(author?.timezone) },
    { now, dayReminderMinute: author?.dayReminderMinute },
  );
  return timely ? { ...record, reminderOffsetsMin: timely } : record;
}
