import { sessionEpoch } from '../api/epoch';
import { isUnauthorizedError } from '../api/errors';

const listeners = new Set<() => void>();

/** Calls back whenever the service refuses the present session. */
export function onRefusal(listener: () => void): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

/**
 * For the error of any request. Queries and mutations bring theirs by themselves; whatever is sent
 * beside them has to.
 */
export function noteRefusal(error: unknown) {
  // What a former session was refused says nothing about this one.
  if (!isUnauthorizedError(error) || error.epoch !== sessionEpoch()) return;
  for (const listener of [...listeners]) listener();
}
