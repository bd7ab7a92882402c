import { MAX_PICKED_REMINDERS } from '@/contracts/constants';
import { REMINDER_PRESETS } from '@/contracts/reminderPresets';
import {
  compareReminders as compareByFiring,
  decodeReminder,
  isReminderAt,
  type ReminderValue,
} from '@/contracts/reminders';
import { formatDayReminderTime } from '@/contracts/rules/reminderWording';
import { MINUTES_PER_DAY } from '@/contracts/rules/zonedTime';
import { isSameList } from '../isSameList';

type Reminders = readonly ReminderValue[];

export const REMINDER_PRESETS_MIN: Reminders = REMINDER_PRESETS.map(({ value }) => value);
export const MAX_REMINDERS = MAX_PICKED_REMINDERS;

/** The order of the chips: smaller offsets first. Sentences have the reverse order. */
export const compareReminders = (a: ReminderValue, b: ReminderValue): number =>
  isReminderAt(a) || isReminderAt(b) ? compareByFiring(a, b) : a - b;

const inOrder = (values: Iterable<ReminderValue>) => [...values].sort(compareReminders);

/** «В момент», «За 2 ч», «В 8:00», «Накануне 21:00», «За 2 дн в 9:30» */
export function reminderLabel(value: ReminderValue): string {
  const reminder = decodeReminder(value);
  if (reminder.kind === 'offset') return offsetLabel(reminder.minutes);
  const time = formatDayReminderTime(reminder.minuteOfDay);
  if (reminder.daysBefore === 0) return `В ${time}`;
  return reminder.daysBefore === 1 ? `Накануне ${time}` : `За ${reminder.daysBefore} дн в ${time}`;
}

function offsetLabel(minutes: number): string {
  if (minutes === 0) return 'В момент';
  if (minutes === MINUTES_PER_DAY) return 'За день';
  if (minutes % MINUTES_PER_DAY === 0) return `За ${minutes / MINUTES_PER_DAY} дн`;
  if (minutes === 60) return 'За час';
  return minutes % 60 === 0 ? `За ${minutes / 60} ч` : `За ${minutes} мин`;
}

export const reminderChoices = (current: Reminders): ReminderValue[] =>
  inOrder(new Set([...REMINDER_PRESETS_MIN, ...current]));

/** If the list is full, nothing is added. */
export function toggleReminder(current: Reminders, value: ReminderValue): ReminderValue[] {
  if (current.includes(value)) return current.filter((other) => other !== value);
  return current.length >= MAX_REMINDERS ? [...current] : inOrder([...current, value]);
}

/** Undefined if nothing has changed. */
export function reminderPatch(picked: Reminders, current: Reminders): ReminderValue[] | undefined {
  const sorted = inOrder(picked);
  return isSameList(sorted, inOrder(current)) ? undefined : sorted;
}

/** `picked` is null if nothing was chosen. An empty list is a choice, too, and is sent. */
export const remindersForRequest = (
  picked: Reminders | null,
  defaults: Reminders,
): ReminderValue[] | undefined => (picked ? reminderPatch(picked, defaults) : undefined);
