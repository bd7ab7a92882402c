import type { CalendarEntry } from '@/contracts/calendar';
import { formatTime } from '@/contracts/rules/formats';
import { isAllDayEvent } from '@/time/recordTiming';
import type { TodayFocus } from '@/time/todayFocus';
import { entryPeople, type Members } from '@/ui/records/entryPeople';
import { marksA11y } from '@/ui/records/recordTraits';

export const ALL_DAY = 'весь день';

/** «10:00», «весь день»; a task that only has a day says nothing. */
export function focusTime(entry: CalendarEntry, timeZone: string): string {
  if (entry.startsAt === null) return '';
  if (!isAllDayEvent(entry, timeZone)) return formatTime(entry.startsAt, timeZone);
  return entry.recordType === 'EVENT' ? ALL_DAY : '';
}

/** «ДАЛЬШЕ · ЧЕРЕЗ 25 МИН · ПОРА ВЫХОДИТЬ» breaks behind a dot only. */
export const wholeParts = (eyebrow: string) => eyebrow.replace(/(?<!·) /g, '\u00A0');

/** Where it is, or else whose it is. */
export const focusPlace = (entry: CalendarEntry, members: Members): string =>
  entry.location ||
  entryPeople(entry, members)
    .map(({ name }) => name)
    .join(', ');

/** «дальше · через 45 мин: Стоматолог, 10:00, повторяется» */
export const focusA11y = ({ entry, eyebrow }: TodayFocus, timeZone: string): string =>
  `${eyebrow.toLowerCase()}: ` +
  [entry.title, focusTime(entry, timeZone)].filter(Boolean).join(', ') +
  marksA11y(entry);
