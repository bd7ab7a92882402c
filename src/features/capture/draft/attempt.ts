import type { CreateEventRequest } from '@/contracts/calendar';

/** A record that was sent, but not confirmed by the service. */
export type Attempt = CreateEventRequest;

/**
 * The same record is sent again under the same key, so that it can't be saved twice. A changed one
 * keeps its new key: under the old one, the service would take it for a repeat and drop the change.
 */
export function nextAttempt(body: CreateEventRequest, last: Attempt | null): Attempt {
  if (!last) return body;
  const isSame = JSON.stringify({ ...body, requestKey: last.requestKey }) === JSON.stringify(last);
  return isSame ? last : body;
}
