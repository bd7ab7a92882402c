import { randomBytes } from '../platform/crypto';

/** Two hexadecimal digits for each byte: keys that let the service recognise a repeated request. */
export const randomHex = (bytes = 16) =>
  Array.from(randomBytes(bytes), (byte) => byte.toString(16).padStart(2, '0')).join('');

/** Sent with a new record: the same key twice makes it once. */
export const newRequestKey = () => `app-${randomHex(16)}`;

/** Sent with a chat message: the same id twice is answered with 409. */
export const newExternalId = () => `app-${randomHex(8)}`;
