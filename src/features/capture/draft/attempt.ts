import type { CreateEventRequest } from '@/contracts/calendar';

/** A record that went out and that the service has not confirmed. */
export type Attempt = CreateEventRequest;

/**
 * The same record goes out under the same key, so that it can't be filed twice. A changed one
 * keeps its new key: under the old one the service would take it for a repeat and drop the change.
 */
export function nextAttempt(body: CreateEventRequest, last: Attempt | null): Attempt {
  if (!last) return body;
  const isSame = JSON.stringify({ ...body, requestKey: last.requestKey }) === JSON.stringify(last);
  return isSame ? last : body;
}
