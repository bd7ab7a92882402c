import { sessionEpoch } from '../api/epoch';
import { isUnauthorizedError } from '../api/errors';

const listeners = new Set<() => void>();

/** Calls back when a request of the current session gets a 401. */
export function onUnauthorized(listener: () => void): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

/**
 * To be called with the error of every request. Queries and mutations do so by themselves, other
 * requests have to do it.
 */
export function noteUnauthorized(error: unknown) {
  // A 401 of an earlier session says nothing about this one.
  if (!isUnauthorizedError(error) || error.epoch !== sessionEpoch()) return;
  for (const listener of [...listeners]) listener();
}
