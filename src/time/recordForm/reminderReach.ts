import type { CalendarEntry } from '@/contracts/calendar';
import { NEAR_START_OFFSETS_MIN } from '@/contracts/constants';
import { decodeReminder, lateReminderOffsets, type ReminderValue } from '@/contracts/reminders';
import { formatReminderOffsets, type ReminderMoment } from '@/contracts/rules/reminderWording';
import { knownTimezone } from '@/contracts/rules/timezone';
import { minuteOfDay, timeOfInstant, type WallTime } from './wallTime';

type Reminders = readonly ReminderValue[];

/** A reminder at a time on the same day must not be later than the start. */
export function isReminderReachable(value: ReminderValue, startMinute: number | null): boolean {
  const reminder = decodeReminder(value);
  if (startMinute === null || reminder.kind === 'offset' || reminder.daysBefore > 0) return true;
  return reminder.minuteOfDay <= startMinute;
}

export function reachableReminders(
  values: Reminders,
  startsAt: Date | null,
  now = new Date(),
): ReminderValue[] {
  const late = lateReminderOffsets(values, startsAt, now);
  return values.filter((value) => !late.includes(value));
}

/**
 * Removes reminders that are too late. If none is left, the member still gets one just before the
 * start. Returns the same list if nothing has to change.
 */
export function fitReminders<List extends Reminders>(
  values: List,
  startsAt: Date | null,
  now: Date,
): List | ReminderValue[] {
  const inTime = reachableReminders(values, startsAt, now);
  if (inTime.length === values.length) return values;
  if (inTime.length > 0) return inTime;
  return reachableReminders([...NEAR_START_OFFSETS_MIN, 0], startsAt, now).slice(0, 1);
}

/** Compares without regard to the order. */
export const sameReminders = (first: Reminders, second: Reminders): boolean =>
  first.length === second.length && first.every((value) => second.includes(value));

export const reminderStartMinute = (time: WallTime | null): number | null =>
  time && minuteOfDay(time);

/** Older records lack `allDay`. If they start at midnight, they count as all-day. */
export function reminderStartMinuteAt(
  startsAt: string | null,
  timeZone: string,
  allDay?: boolean,
): number | null {
  if (startsAt === null) return null;
  const minute = minuteOfDay(timeOfInstant(startsAt, knownTimezone(timeZone)));
  return (allDay ?? minute === 0) ? null : minute;
}

/** For reminders that are read by the phone's clocks: `remindersHere`. */
export const entryReminderMoment = (
  { startsAt, timezone, allDay }: Pick<CalendarEntry, 'startsAt' | 'timezone' | 'allDay'>,
  here: string,
  dayReminderMinute?: number,
): ReminderMoment => ({
  startsAt,
  hasExplicitTime: reminderStartMinuteAt(startsAt, timezone, allDay) !== null,
  timeZone: here,
  ...(dayReminderMinute !== undefined && { dayReminderMinute }),
});

/** «Напомню за час, за 10 минут, в 8:00» */
export const reminderSummary = (values: Reminders, moment?: ReminderMoment): string =>
  values.length === 0 ? 'Без напоминаний' : `Напомню ${formatReminderOffsets(values, moment)}`;
