import type { CalendarEntry } from '@/contracts/calendar';
import { DEFAULT_DAY_REMINDER_MINUTE } from '@/contracts/constants';
import { isReminderAt, type ReminderValue, reminderAtCode } from '@/contracts/reminders';
import { type Instant, MS_PER_MINUTE, toMs } from '@/contracts/rules/zonedTime';
import { wallDateTimeToUtc, wallOfInstant } from '../wallDate';
import { fitReminders } from './reminderReach';
import { timeOfMinute } from './wallTime';

type Start = Pick<CalendarEntry, 'timezone' | 'allDay'> & { startsAt: Instant | null };

type Habit = { now: Date; dayReminderMinute?: number };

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
