import { asUtc, dateOf, MS_PER_DAY, type WallDate } from './zonedTime';

const EIGHT_MONTHS = 240;

const daysTo = (day: WallDate, today: WallDate) =>
  (asUtc(dateOf(day)) - asUtc(dateOf(today))) / MS_PER_DAY;

/** «1 сентября», said in November, is far ahead: people may mean the last one. */
export const isFarAhead = (day: WallDate, today: WallDate): boolean =>
  daysTo(day, today) > EIGHT_MONTHS;

/** Whether a new record's day is told with its year: without it, people would take it for another. */
export const needsYear = (day: WallDate, today: WallDate): boolean =>
  daysTo(day, today) < 0 || isFarAhead(day, today);
