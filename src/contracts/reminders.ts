import type { ReminderChange } from './bot/actions';
import { MAX_PICKED_REMINDERS, MAX_REMINDER_AT_DAYS_BEFORE } from './constants';

/**
 * 0 and more: that many minutes before the start. Below 0: a clock time on the start day or
 * up to a week before it. −481 is 08:00 on the day itself, −1921 is 08:00 the day before.
 */
export type ReminderValue = number;

export type DecodedReminder =
  { kind: 'offset'; minutes: number } | { kind: 'at'; daysBefore: number; minuteOfDay: number };

const DAY_MIN = 1440;

export const isReminderAt = (value: ReminderValue) => value < 0;

export function decodeReminder(value: ReminderValue): DecodedReminder {
  if (!isReminderAt(value)) return { kind: 'offset', minutes: value };
  const minutes = -value - 1;
  return {
    kind: 'at',
    daysBefore: Math.floor(minutes / DAY_MIN),
    minuteOfDay: minutes % DAY_MIN,
  };
}

export function reminderAtCode(minuteOfDay: number, daysBefore = 0): ReminderValue {
  const isMinute = Number.isInteger(minuteOfDay) && minuteOfDay >= 0 && minuteOfDay < DAY_MIN;
  const isDay =
    Number.isInteger(daysBefore) && daysBefore >= 0 && daysBefore <= MAX_REMINDER_AT_DAYS_BEFORE;
  if (!isMinute || !isDay) {
    throw new RangeError(`Недопустимое время напоминания: ${minuteOfDay}/${daysBefore}`);
  }
  return -(1 + daysBefore * DAY_MIN + minuteOfDay);
}

export const reminderOffsetsOnly = (values: readonly ReminderValue[]) =>
  values.filter((value) => !isReminderAt(value));

/** Sorts offsets before clock times, and both by when they fire. */
export function compareReminders(a: ReminderValue, b: ReminderValue): number {
  const first = decodeReminder(a);
  const second = decodeReminder(b);
  if (first.kind === 'offset') {
    return second.kind === 'offset' ? second.minutes - first.minutes : -1;
  }
  if (second.kind === 'offset') return 1;
  return second.daysBefore - first.daysBefore || first.minuteOfDay - second.minuteOfDay;
}

const without = (values: readonly ReminderValue[], value: ReminderValue) =>
  values.filter((other) => other !== value);

/** Null: the list is full, so the picked reminders stay as they are. */
export function toggleReminderValue(
  picked: readonly ReminderValue[],
  value: ReminderValue,
): ReminderValue[] | null {
  if (picked.includes(value)) return without(picked, value);
  if (picked.length >= MAX_PICKED_REMINDERS) return null;
  return [...picked, value].sort(compareReminders);
}

/** Applies one press of the bot's reminder buttons. A full list is returned unchanged. */
export function applyReminderChange(
  values: readonly ReminderValue[],
  change: ReminderChange,
): ReminderValue[] {
  const rest = without(values, change.value);
  if (change.op === 'remove') return rest;
  if (rest.length >= MAX_PICKED_REMINDERS) return [...values];
  return [...rest, change.value].sort(compareReminders);
}

/** The offsets that can no longer fire, although the record hasn't started yet. */
export function lateReminderOffsets(
  values: readonly ReminderValue[],
  startsAt: Date | null,
  now: Date,
): ReminderValue[] {
  if (!startsAt || startsAt <= now) return [];
  const minutesLeft = (startsAt.getTime() - now.getTime()) / 60_000;
  return values.filter((value) => value > 0 && value >= minutesLeft);
}
