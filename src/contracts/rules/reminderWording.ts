import type { CardPayload, CardRecord } from '../chat/cards';
import { compareReminders, decodeReminder, type ReminderValue } from '../reminders';
import { twoDigits } from './formats';
import { joinAnd } from './joinAnd';
import { pluralRu } from './plural';
import { knownTimezone } from './timezone';
import { getZonedParts, type Instant, nextDayStartOf, toMs } from './zonedTime';

/** The record whose reminder «at the start» is put into words. */
export type ReminderMoment = {
  startsAt: Instant | null;
  hasExplicitTime: boolean;
  /** The record's time zone, in which its clock-time reminders are read. */
  timeZone: string;
  /** The reader's time zone, if it is another one: there, the record starts at another time. */
  here?: string;
  /** When the member is reminded of records without a time. */
  dayReminderMinute?: number;
};

const UNITS = [
  { minutes: 1440, forms: ['день', 'дня', 'дней'] },
  { minutes: 60, forms: ['час', 'часа', 'часов'] },
  { minutes: 1, forms: ['минуту', 'минуты', 'минут'] },
] as const;

/** «9:00», «20:30» */
export const formatDayReminderTime = (minuteOfDay: number): string =>
  `${Math.floor(minuteOfDay / 60)}:${twoDigits(minuteOfDay % 60)}`;

/** «за 2 часа», «накануне в 20:00», «в момент события» */
export function formatReminderOffset(value: ReminderValue, moment?: ReminderMoment): string {
  const reminder = decodeReminder(value);
  if (reminder.kind === 'at') {
    return daysBeforeText(reminder.daysBefore, formatDayReminderTime(reminder.minuteOfDay));
  }
  return reminder.minutes === 0 ? atStartText(moment) : leadText(reminder.minutes);
}

/** «за час, за 10 минут, накануне в 8:00 и 20:00» */
export function formatReminderOffsets(
  values: readonly ReminderValue[],
  moment?: ReminderMoment,
): string {
  if (values.length === 0) return 'без напоминаний';
  const startMinute = values.includes(0) ? startMinuteOf(moment) : undefined;
  const offsets: string[] = [];
  const clockTimes = new Map<number, string[]>();
  for (const value of [...values].sort(compareReminders)) {
    const reminder = decodeReminder(value);
    if (reminder.kind === 'offset') {
      offsets.push(formatReminderOffset(value, moment));
      continue;
    }
    // The reminder at the start has already named this time.
    if (reminder.daysBefore === 0 && reminder.minuteOfDay === startMinute) continue;
    const sameDay = clockTimes.get(reminder.daysBefore) ?? [];
    sameDay.push(formatDayReminderTime(reminder.minuteOfDay));
    clockTimes.set(reminder.daysBefore, sameDay);
  }
  const days = [...clockTimes].map(([daysBefore, times]) =>
    daysBeforeText(daysBefore, joinAnd(times)),
  );
  return [...offsets, ...days].join(', ');
}

/** «15 минут», «1 час»: by how much «Позже» postpones a reminder. */
export function formatSnoozeDelay(minutes: number): string {
  if (minutes === 60) return '1 час';
  if (minutes === 180) return '3 часа';
  return `${minutes} минут`;
}

type ReminderRecord = Pick<
  CardRecord,
  'startsAt' | 'hasExplicitTime' | 'recurrence' | 'reminderOffsetsMin'
>;

/** A record without a time passes only when its whole day is over. */
export function isPastOneOff(record: ReminderRecord, zone: string, now: Instant): boolean {
  const { startsAt, hasExplicitTime, recurrence } = record;
  if (startsAt === null || recurrence) return false;
  const moment = hasExplicitTime ? startsAt : nextDayStartOf(startsAt, knownTimezone(zone));
  return toMs(moment) <= toMs(now);
}

/**
 * A record that is over needs no reminders, and a task without a day can't have the usual ones. An
 * event still gets its day, and them. Null: the card's reminders apply.
 */
export function shownReminderOffsets(
  record: CardRecord,
  zone: string,
  now: Instant,
): ReminderValue[] | null {
  const isUndated = record.recordType === 'TASK' && record.startsAt === null;
  return isPastOneOff(record, zone, now)
    ? []
    : (record.reminderOffsetsMin ?? (isUndated ? [] : null));
}

export const withShownReminders = (payload: CardPayload, now: Instant): CardPayload => ({
  ...payload,
  records: payload.records.map((record) => ({
    ...record,
    reminderOffsetsMin: shownReminderOffsets(record, payload.timezone, now),
  })),
});

function daysBeforeText(daysBefore: number, times: string): string {
  if (daysBefore === 0) return `в ${times}`;
  if (daysBefore === 1) return `накануне в ${times}`;
  return `за ${daysBefore} ${pluralRu(daysBefore, 'день', 'дня', 'дней')} в ${times}`;
}

/** The largest unit that fits without a remainder: 90 is «за 90 минут». */
function leadText(minutes: number): string {
  const unit = UNITS.find((candidate) => minutes % candidate.minutes === 0) ?? UNITS[2];
  const count = minutes / unit.minutes;
  const [one, few, many] = unit.forms;
  return count === 1 ? `за ${one}` : `за ${count} ${pluralRu(count, one, few, many)}`;
}

function atStartText(moment: ReminderMoment | undefined): string {
  const minute = startMinuteOf(moment && { ...moment, timeZone: moment.here ?? moment.timeZone });
  if (minute !== undefined) return `в ${formatDayReminderTime(minute)}`;
  return !moment || moment.startsAt === null ? 'в момент события' : 'в тот же день';
}

/** The minute of the day at which the reminder «at the start» fires, if known. */
function startMinuteOf(moment: ReminderMoment | undefined): number | undefined {
  if (!moment || moment.startsAt === null) return undefined;
  if (!moment.hasExplicitTime) return moment.dayReminderMinute;
  const { hour, minute } = getZonedParts(moment.startsAt, knownTimezone(moment.timeZone));
  return hour * 60 + minute;
}
