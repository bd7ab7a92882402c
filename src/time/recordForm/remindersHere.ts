import type { CalendarEntry } from '@/contracts/calendar';
import { MAX_REMINDER_AT_DAYS_BEFORE } from '@/contracts/constants';
import { isReminderAt, type ReminderValue, reminderAtCode } from '@/contracts/reminders';
import { knownTimezone, OWN_CLOCKS } from '@/contracts/rules/timezone';
import { daysBetween, type Instant } from '@/contracts/rules/zonedTime';
import { isAllDayEvent } from '../recordTiming';
import { type RemindedRecord, reminderMoment } from '../reminderMoment';
import { wallOfInstant } from '../wallDate';
import { minuteOfDay, timeOfInstant } from './wallTime';

// «Накануне в 20:00» is stored by the clocks of the record's own time zone. For a record from
// Moscow, it comes at 22:00 in Yekaterinburg, and a phone there shows it like that.

/** The record's reminders by the phone's clocks. */
export const remindersHere = (
  record: RemindedRecord & Pick<CalendarEntry, 'reminderOffsetsMin'>,
  here: string,
): ReminderValue[] => byOtherClocks(record.reminderOffsetsMin, record, here);

/** Reminders that were picked by the phone's clocks, as the record stores them. */
export function remindersToStore(
  picked: readonly ReminderValue[],
  record: RemindedRecord,
  here: string,
): ReminderValue[] {
  const own = knownTimezone(record.timezone);
  const shown = { ...record, allDay: isAllDayEvent(record, own), timezone: here };
  return byOtherClocks(picked, shown, own);
}

function byOtherClocks(
  values: readonly ReminderValue[],
  record: RemindedRecord,
  timeZone: string,
): ReminderValue[] {
  const { startsAt, timezone } = record;
  const isSame = timezone === timeZone || [timezone, timeZone].includes(OWN_CLOCKS);
  // All-day records go by everybody's own clocks.
  if (startsAt === null || isSame || isAllDayEvent(record, timezone)) return [...values];

  const dayOf = (instant: Instant) => wallOfInstant(instant, { timeZone });
  return values.map((value) => {
    const moment = isReminderAt(value) && reminderMoment(value, record, {});
    if (!moment) return value;
    const daysBefore = daysBetween(dayOf(moment), dayOf(startsAt));
    // A week before may be eight days before elsewhere, for which there is no value.
    const isKnown = daysBefore >= 0 && daysBefore <= MAX_REMINDER_AT_DAYS_BEFORE;
    return isKnown
      ? reminderAtCode(minuteOfDay(timeOfInstant(moment, timeZone)), daysBefore)
      : value;
  });
}
