import { randomHex } from '../platform/randomHex';

/** Sent with a new record: the same key twice makes it once. */
export const newRequestKey = () => `app-${randomHex(16)}`;

/** Sent with a chat message: the same id twice is answered with 409. */
export const newExternalId = () => `app-${randomHex(8)}`;
