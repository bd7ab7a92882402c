import { ApiError, isTransportError } from '../api/errors';
import { isAppActive, onAppActiveChange } from '../platform/appState';
import {
  connectivity,
  noteServerReached,
  noteSilence,
  onReconnectCheck,
  responseCount,
} from './connectivity';

const FIRST_PAUSE_MS = 15_000;
const LONGEST_PAUSE_MS = 60_000;

/**
 * Finds out whether the service can be reached, by refetching the session: after a request without
 * a response, and then at growing intervals until there is one. Pauses in the background.
 */
export function watchConnection(refresh: () => Promise<unknown>): () => void {
  let isAsking = false;
  let pauseMs = FIRST_PAUSE_MS;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const ask = async () => {
    if (isAsking) return;
    isAsking = true;
    clearTimeout(timer);
    const before = responseCount();
    await refresh().then(noteServerReached, (error) => {
      // If other requests got a response meanwhile, perhaps only this endpoint is down.
      if (isTransportError(error) && responseCount() === before) noteSilence();
      else if (error instanceof ApiError && !isTransportError(error)) noteServerReached();
    });
    isAsking = false;
    if (connectivity().reach === 'offline') askLater();
    else pauseMs = FIRST_PAUSE_MS;
  };

  const askLater = () => {
    timer = setTimeout(() => {
      if (isAppActive()) void ask();
    }, pauseMs);
    pauseMs = Math.min(2 * pauseMs, LONGEST_PAUSE_MS);
  };

  const stopWatching = onAppActiveChange((isActive) => {
    if (!isActive || connectivity().reach === 'online') return;
    pauseMs = FIRST_PAUSE_MS;
    void ask();
  });
  const stopListening = onReconnectCheck(() => void ask());

  return () => {
    clearTimeout(timer);
    stopWatching();
    stopListening();
  };
}
