import { knownTimezone } from './timezone';
import { type Instant, nextDayStartOf, toMs } from './zonedTime';

/** How long a change made by the assistant can be undone. */
export const UNDO_WINDOW_MS = 86_400_000;

/** Until when a saved record can be undone: its start or, without a time, the end of its day. */
export function undoMomentOf(
  startsAt: Instant | null,
  hasExplicitTime: boolean,
  zone: string,
): Date | null {
  if (startsAt === null) return null;
  return hasExplicitTime ? new Date(startsAt) : nextDayStartOf(startsAt, knownTimezone(zone));
}

/** All of the moments must still be ahead. Null, for a record without a date, never blocks. */
export const undoAvailable = (
  changedAt: Instant,
  moments: readonly (Instant | null)[],
  now: Instant,
): boolean =>
  toMs(now) - toMs(changedAt) < UNDO_WINDOW_MS &&
  moments.every((moment) => moment === null || toMs(moment) > toMs(now));
