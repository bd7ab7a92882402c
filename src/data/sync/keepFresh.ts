import type { Query, QueryClient } from '@tanstack/react-query';
import { isAnybodyAwaited } from '../cache/awaited';
import { countAhead } from '../cache/familyData';
import { maxAgeOf } from '../cache/kinds';
import { isStale, refreshScreen } from '../cache/onScreen';
import { connectivity } from '../offline/connectivity';
import { isAppActive } from '../platform/appState';
import { afterFirstPaint } from '../stores/firstPaint';
import { isUnattended, onReturn } from '../stores/unattended';

const PAUSE_MS = 15_000;
/** While the screen waits for somebody to join. */
const SHORT_PAUSE_MS = 5000;
const LONGEST_PAUSE_MS = 60_000;

/**
 * Refetches data on the visible screen when it is older than its kind allows. All requests are sent
 * at once, so that the phone's radio can sleep in between. Returns a function that stops it.
 */
export function keepFresh(client: QueryClient, hasKids: boolean): () => void {
  // Offline, `onReconnect` refetches everything once the connection is back.
  const isReachable = () => isAppActive() && connectivity().reach === 'online';

  let lookedAt = Date.now();
  const look = () => {
    if (!isReachable()) return;
    if (Date.now() < lookedAt) {
      // The clock was set back: cached data seems to be from the future and would never get stale.
      lookedAt = Date.now();
      void client.invalidateQueries();
      return;
    }
    const isAwaiting = isAnybodyAwaited();
    const toNext = isAwaiting ? SHORT_PAUSE_MS : PAUSE_MS;
    // Compares timestamps, since timers stop while the phone sleeps.
    if (Date.now() - lookedAt + SHORT_PAUSE_MS / 2 <= toNext) return;
    lookedAt = Date.now();
    const now = { hasKids, isAlone: isUnattended(), isAwaiting };
    const isDue = ({ queryKey, state }: Query) => {
      // A refetch would briefly undo an optimistic update. The change refetches when it is done.
      if (countAhead(client, queryKey[0]) > 0) return false;
      const maxAge = 1000 * maxAgeOf(queryKey[0], now);
      // A query that keeps failing is retried less often.
      const grown = Math.min(state.errorUpdateCount * maxAge, LONGEST_PAUSE_MS);
      const hasFailed = state.status === 'error';
      const pause = hasFailed ? Math.max(maxAge, grown) : maxAge;
      const askedAt = hasFailed ? state.errorUpdatedAt : state.dataUpdatedAt;
      // Better half an interval early than half an interval late.
      return Date.now() - askedAt + toNext / 2 > pause;
    };
    refreshScreen(client, isDue);
  };

  // Persisted data is rendered first at startup, and refetched right after.
  const isSaved = (query: Query) => query.state.data !== undefined && isStale(query);
  const callOff = afterFirstPaint(() => refreshScreen(client, isSaved));
  const timer = setInterval(look, SHORT_PAUSE_MS);
  const stopWatching = onReturn(() => {
    if (isReachable()) refreshScreen(client);
  });
  return () => {
    callOff();
    clearInterval(timer);
    stopWatching();
  };
}
