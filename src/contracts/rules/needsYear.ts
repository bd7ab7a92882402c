import { daysBetween, type WallDate } from './zonedTime';

const EIGHT_MONTHS = 240;

/** «1 сентября», said in November, is far ahead: people may mean the last one. */
export const isFarAhead = (day: WallDate, today: WallDate): boolean =>
  daysBetween(today, day) > EIGHT_MONTHS;

/** Whether a new record's day is told with its year: without it, people would take it for another. */
export const needsYear = (day: WallDate, today: WallDate): boolean =>
  daysBetween(today, day) < 0 || isFarAhead(day, today);
