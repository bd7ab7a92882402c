/*
 * Finds a week or a month named relative to today and returns it as two instants in the given time
 * zone. Both ends are first worked out as calendar days and only then turned into day starts, so a
 * clock change inside the period does no harm. A week is tried before a month, and a phrase with
 * neither gives null.
 */
import {
  addWallDays,
  dayStart,
  type Instant,
  missingTimeError,
  mondayFirst,
  type WallDate,
} from '../../zonedTime';
import { phraseContext, WEEK_QUALIFIER } from '../language/words';
import { addWallMonths } from './shift';

/** `from` belongs to the period, `to` no longer does. */
export type WhenPeriod = { from: Date; to: Date; text: string };

const MONTH = /в\s+(следующ|прошл|эт)(?:ем|ом)\s+месяце/;
const MONTHS_AWAY: Record<string, number> = { следующ: 1, прошл: -1, эт: 0 };

/** «на следующей неделе», «в этом месяце» */
export function parseWhenPeriod(
  phrase: string,
  { now, timeZone }: { now: Instant; timeZone: string },
): WhenPeriod | null {
  const { norm, nowParts } = phraseContext(phrase, now, timeZone);
  const period = (text: string, first: WallDate, end: WallDate): WhenPeriod => ({
    from: startOf(first, timeZone),
    to: startOf(end, timeZone),
    text,
  });

  const week = WEEK_QUALIFIER.exec(norm);
  if (week) {
    // On a Wednesday, last week's Monday is -7 - 2 = -9 days away and next week's is 7 - 2 = 5.
    const toMonday = (week[1] === 'прошл' ? -7 : 7) - mondayFirst(nowParts.weekday);
    const monday = addWallDays(nowParts, toMonday);
    return period(week[0], monday, addWallDays(monday, 7));
  }
  const month = MONTH.exec(norm);
  if (month) {
    // The day is set to 1 before the month moves, because a 31st has no counterpart in a shorter
    // month.
    const first = addWallMonths({ ...nowParts, day: 1 }, MONTHS_AWAY[month[1] ?? ''] ?? 0);
    return period(month[0], first, addWallMonths(first, 1));
  }
  return null;
}

/** The start of a day. Throws if the time zone skipped that day. */
export function startOf(day: WallDate, zone: string): Date {
  const start = dayStart(day, zone);
  if (!start) throw missingTimeError();
  return start;
}
