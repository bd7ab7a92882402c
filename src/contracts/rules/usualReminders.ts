import type { SeriesCadence } from '../calendar';
import type { ReminderValue } from '../reminders';

type NewRecord = {
  isEvent: boolean;
  hasTime: boolean;
  repeat: { weekdays: readonly number[]; cadence?: SeriesCadence | null } | null;
};

const MOST_DAYS = 5;
const EVERY_DAY = 7;
const DAY = 1440;
const HOUR = 60;

/**
 * The member's usual reminders, as they suit a new record. «За день» would remind of school every
 * day anew: an event on most days of the week is announced an hour ahead instead, and a daily pill
 * at its time. Returns the same list if nothing has to change.
 */
export function usualReminders<List extends readonly ReminderValue[]>(
  usual: List,
  { isEvent, hasTime, repeat }: NewRecord,
): List | ReminderValue[] {
  const days = repeat && !repeat.cadence ? new Set(repeat.weekdays).size : 0;
  if (days < MOST_DAYS || usual.length === 0) return usual;
  if (days === EVERY_DAY) return [0];
  if (!hasTime || !isEvent || usual.every((value) => value < DAY)) return usual;
  return [...new Set(usual.map((value) => (value < DAY ? value : HOUR)))];
}
