import { type Instant, nextDayStartOf, toMs } from './zonedTime';

type Turn = { seriesId?: string; startsAt: Instant | null };

/**
 * A daily chore that is done stands there at once for its next day. Until then it is no child's to
 * tick: one washing-up would bring the stars of a week.
 */
export const isTurnAhead = ({ seriesId, startsAt }: Turn, now: Instant, zone: string): boolean =>
  seriesId !== undefined &&
  startsAt !== null &&
  toMs(startsAt) >= nextDayStartOf(now, zone).getTime();
