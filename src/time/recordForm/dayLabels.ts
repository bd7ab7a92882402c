import { dayMonthShort, weekdayDateLabel } from '../labels';
import { dayKey, type WallDate } from '../wallDate';
import { timeLabel, type WallTime } from './wallTime';

/** «Пн, 5 марта», short «5 мар»; never a year. */
export const dateChipLabel = (day: WallDate, short = false): string =>
  short ? dayMonthShort(day, day.year) : weekdayDateLabel(day, day.year);

/** «сегодня», «пт, 7 марта · 09:00» */
export function phraseFoundLabel(day: WallDate, time: WallTime | null, today: WallDate): string {
  const date = dayKey(day) === dayKey(today) ? 'сегодня' : dateChipLabel(day).toLowerCase();
  return time ? `${date} · ${timeLabel(time)}` : date;
}
