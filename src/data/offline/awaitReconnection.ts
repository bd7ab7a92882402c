import { isAppActive, onAppActiveChange } from '../platform/appState';
import { noteRequestFailed, noteServerReached, onReconnectCheck } from './connectivity';

const PERIOD_MS = 15_000;

/** Keeps asking the service for the session until it answers. In the background it rests. */
export function awaitReconnection(refresh: () => Promise<unknown>): () => void {
  const ask = () => {
    refresh().then(noteServerReached, noteRequestFailed);
  };
  const timer = setInterval(() => {
    if (isAppActive()) ask();
  }, PERIOD_MS);
  const stopWatching = onAppActiveChange((isActive) => {
    if (isActive) ask();
  });
  const stopListening = onReconnectCheck(ask);

  return () => {
    clearInterval(timer);
    stopWatching();
    stopListening();
  };
}
