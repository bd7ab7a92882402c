import { ApiError, isTransportError } from '../api/errors';
import { isAppActive } from '../platform/appState';
import { isUnattended, onReturn } from '../stores/unattended';
import {
  connectivity,
  noteServerReached,
  noteSilence,
  onReconnectCheck,
  responseCount,
} from './connectivity';

/** In the underground, the connection is back for the half minute of a station. */
const PAUSE_MS = 15_000;
const UNATTENDED_PAUSE_MS = 60_000;

/**
 * Finds out whether the service can be reached, by refetching the session: after a request without
 * a response, and then regularly until there is one. Pauses in the background.
 */
export function watchConnection(refresh: () => Promise<unknown>): () => void {
  let isAsking = false;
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
  };

  const askLater = () => {
    const ifActive = () => isAppActive() && void ask();
    timer = setTimeout(ifActive, isUnattended() ? UNATTENDED_PAUSE_MS : PAUSE_MS);
  };

  const stopWatching = onReturn(() => {
    if (connectivity().reach === 'offline') void ask();
  });
  const stopListening = onReconnectCheck(() => void ask());

  return () => {
    clearTimeout(timer);
    stopWatching();
    stopListening();
  };
}
