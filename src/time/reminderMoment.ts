import type { CalendarEntry } from '@/contracts/calendar';
import { DEFAULT_DAY_REMINDER_MINUTE } from '@/contracts/constants';
import type { FamilyMember } from '@/contracts/members';
import { decodeReminder, type ReminderValue } from '@/contracts/reminders';
import { knownTimezone } from '@/contracts/rules/timezone';
import { type Instant, MS_PER_MINUTE, toMs } from '@/contracts/rules/zonedTime';
import { timeOfMinute } from './recordForm/wallTime';
import { isAllDayEvent } from './recordTiming';
import { addWallDays, wallDateTimeToUtc, wallOfInstant } from './wallDate';

export type RemindedRecord = Pick<CalendarEntry, 'timezone' | 'allDay'> & {
  startsAt: Instant | null;
};

/** Whoever is reminded. Without a time zone of their own, the phone's applies. */
export type Reminded = Partial<Pick<FamilyMember, 'timezone' | 'dayReminderMinute'>>;

/**
 * When a reminder comes to a member. For an all-day record it goes by the member's own clock:
 * otherwise a birthday from Vladivostok would ring in Moscow at two in the night.
 */
export function reminderMoment(
  value: ReminderValue,
  record: RemindedRecord,
  { timezone, dayReminderMinute = DEFAULT_DAY_REMINDER_MINUTE }: Reminded,
): Date | null {
  const { startsAt } = record;
  if (startsAt === null) return null;
  const reminder = decodeReminder(value);
  const timeZone = knownTimezone(record.timezone);
  const isAllDay = isAllDayEvent(record, timeZone);
  if (reminder.kind === 'offset' && !isAllDay) return minutesBefore(startsAt, reminder.minutes);

  const day = wallOfInstant(startsAt, { timeZone });
  const clocks = isAllDay ? knownTimezone(timezone) : timeZone;
  if (reminder.kind === 'at') {
    const its = addWallDays(day, -reminder.daysBefore);
    return wallDateTimeToUtc(its, timeOfMinute(reminder.minuteOfDay), clocks);
  }
  const morning = wallDateTimeToUtc(day, timeOfMinute(dayReminderMinute), clocks);
  return morning && minutesBefore(morning, reminder.minutes);
}

const minutesBefore = (instant: Instant, minutes: number) =>
  new Date(toMs(instant) - minutes * MS_PER_MINUTE);
