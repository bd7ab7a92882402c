import type { Query, QueryClient } from '@tanstack/react-query';
import { isAnybodyAwaited } from '../cache/awaited';
import { countAhead } from '../cache/familyData';
import { maxAgeOf } from '../cache/kinds';
import { isStale, refreshScreen } from '../cache/onScreen';
import { connectivity } from '../offline/connectivity';
import { isAppActive } from '../platform/appState';
import { isUnattended, onReturn } from '../stores/attendance';
import { afterFirstPicture } from '../stores/firstPicture';

const PAUSE_MS = 15_000;
/** While somebody is awaited. */
const SHORT_PAUSE_MS = 5000;
const LONGEST_PAUSE_MS = 60_000;

/**
 * Keeps what the screen shows as fresh as its kind wants, until stopped. All of it is asked for in
 * one go, so that the phone's radio sleeps in between. What is covered rests until it shows again.
 */
export function keepFresh(client: QueryClient, hasKids: boolean): () => void {
  // Without a connection its return is waited for elsewhere, and then everything is asked anew.
  const isReachable = () => isAppActive() && connectivity().reach === 'online';

  let lookedAt = Date.now();
  const look = () => {
    if (!isReachable()) return;
    if (Date.now() < lookedAt) {
      // The clock was set back: the cached data seems to come from the future, and never gets stale.
      lookedAt = Date.now();
      void client.invalidateQueries();
      return;
    }
    const isAwaiting = isAnybodyAwaited();
    const toNext = isAwaiting ? SHORT_PAUSE_MS : PAUSE_MS;
    // By the clock, since timers sleep with the phone.
    if (Date.now() - lookedAt + SHORT_PAUSE_MS / 2 <= toNext) return;
    lookedAt = Date.now();
    const now = { hasKids, isAlone: isUnattended(), isAwaiting };
    const isDue = ({ queryKey, state }: Query) => {
      // A refetch would undo an optimistic update for a moment. Its change refetches when it is done.
      if (countAhead(client, queryKey[0]) > 0) return false;
      const maxAge = 1000 * maxAgeOf(queryKey[0], now);
      // An address that goes on failing is left in peace for longer.
      const grown = Math.min(state.errorUpdateCount * maxAge, LONGEST_PAUSE_MS);
      const hasFailed = state.status === 'error';
      const pause = hasFailed ? Math.max(maxAge, grown) : maxAge;
      const askedAt = hasFailed ? state.errorUpdatedAt : state.dataUpdatedAt;
      // Rather half a pause early than half a pause late.
      return Date.now() - askedAt + toNext / 2 > pause;
    };
    refreshScreen(client, isDue);
  };

  // A start draws what an earlier visit has saved, and asks for it anew right after.
  const isSaved = (query: Query) => query.state.data !== undefined && isStale(query);
  const callOff = afterFirstPicture(() => refreshScreen(client, isSaved));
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
