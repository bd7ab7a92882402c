import { dayMonthLabel, weekdayLower } from './labels';
import type { WallDate } from './wallDate';

/** What a day shows besides its number. */
type Marks = {
  isYearTold?: boolean;
  isToday?: boolean;
  /** The number of records; null while it isn't known. */
  records?: number | null;
  hasClash?: boolean;
  /** The people who have events on this day. */
  busy?: readonly string[];
};

/** «понедельник, 28 декабря, сегодня», «вторник, 4 марта, записей: 2, накладка» */
export function spokenDay(day: WallDate, marks: Marks = {}): string {
  const { isYearTold, isToday, records, hasClash, busy = [] } = marks;
  return [
    weekdayLower(day),
    isYearTold ? `${dayMonthLabel(day)} ${day.year}` : dayMonthLabel(day),
    records !== undefined && `записей: ${records ?? 'неизвестно'}`,
    isToday && 'сегодня',
    hasClash && 'накладка',
    busy.length > 0 && `события: ${busy.join(', ')}`,
  ]
    .filter(Boolean)
    .join(', ');
}
