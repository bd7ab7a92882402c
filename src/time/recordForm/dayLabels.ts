/*
 * Words a draft's day and time for the form, with the date label as the fallback for days that get
 * no special word.
 */
import { dayMonthShort, weekdayDateLabel } from '../labels';
import { nearDayWord } from '../nearDay';
import type { WallDate } from '../wallDate';
import { timeLabel, type WallTime } from './wallTime';

/** «Пн, 5 марта», short «5 мар»; never a year. */
export const dateChipLabel = (day: WallDate, short = false): string =>
  short ? dayMonthShort(day, day.year) : weekdayDateLabel(day, day.year);

/** «сегодня», «пт, 7 марта · 09:00» */
export function phraseFoundLabel(day: WallDate, time: WallTime | null, today: WallDate): string {
  // Lower-cased because the label may start with a capital weekday, as in «Пт».
  const date = nearDayWord(day, today, ['today']) ?? dateChipLabel(day).toLowerCase();
  return time ? `${date} · ${timeLabel(time)}` : date;
}
