import type { CalendarEntry } from '../calendar';
import { formatDate } from './formats';
import { type Instant, toMs } from './zonedTime';

/** «4 марта», for a chore of an earlier day, which may be reported beside today's. */
export function missedDay(
  { startsAt, timezone }: Pick<CalendarEntry, 'startsAt' | 'timezone'>,
  now: Instant,
): string | null {
  if (startsAt === null || toMs(startsAt) >= toMs(now)) return null;
  const day = formatDate(startsAt, timezone);
  return day === formatDate(now, timezone) ? null : day;
}
