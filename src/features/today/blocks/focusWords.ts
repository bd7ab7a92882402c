import type { CalendarEntry } from '@/contracts/calendar';
import { dayStartLabel } from '@/time/labels';
import { isAllDayEvent } from '@/time/recordTiming';
import type { TodayFocus } from '@/time/todayFocus';
import type { WallDate } from '@/time/wallDate';
import { entryPeople, type Members } from '@/ui/records/entryPeople';
import { marksA11y } from '@/ui/records/recordTraits';

/** «10:00», «вчера», «весь день»; a task that only has a day says nothing. */
export function focusTime(entry: CalendarEntry, today: WallDate, timeZone: string): string {
  if (entry.startsAt === null) return '';
  if (!isAllDayEvent(entry, timeZone)) return dayStartLabel(entry.startsAt, today, { timeZone });
  return entry.recordType === 'EVENT' ? 'весь день' : '';
}

/**
 * «ДАЛЬШЕ · ЧЕРЕЗ 25 МИН · ПОРА ВЫХОДИТЬ» breaks between its parts only. Three are too long for any
 * phone: the last has a line of its own, and the ground is no wider than they are.
 */
export const wholeParts = (eyebrow: string) =>
  eyebrow.replace(/( · .*) · /, '$1\n').replace(/(?<!·) /g, '\u00A0');

/** Where it is, or else whose it is. */
export const focusPlace = (entry: CalendarEntry, members: Members): string =>
  entry.location ||
  entryPeople(entry, members)
    .map(({ name }) => name)
    .join(', ');

/** «дальше · через 45 мин: Стоматолог, 10:00, повторяется» */
export const focusA11y = (
  { entry, eyebrow }: TodayFocus,
  today: WallDate,
  timeZone: string,
): string =>
  `${eyebrow.toLowerCase()}: ` +
  [entry.title, focusTime(entry, today, timeZone)].filter(Boolean).join(', ') +
  marksA11y(entry);
