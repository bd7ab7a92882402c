import { type Instant, nextDayStartOf, toMs } from './zonedTime';

type Turn = { seriesId?: string; startsAt: Instant | null };

/**
 * As soon as a repeating chore is done, its next turn appears in the list. A child can't tick that
 * turn before its day, or washing up once would earn the stars of a whole week.
 */
export const isTurnAhead = ({ seriesId, startsAt }: Turn, now: Instant, zone: string): boolean =>
  seriesId !== undefined &&
  startsAt !== null &&
  toMs(startsAt) >= nextDayStartOf(now, zone).getTime();
