import { randomHex } from '../platform/randomHex';

/** Idempotency key of a new record: sent twice, it is created once. */
export const newRequestKey = () => `app-${randomHex(16)}`;

/** Sent with a chat message: the same id twice is answered with 409. */
export const newExternalId = () => `app-${randomHex(8)}`;
