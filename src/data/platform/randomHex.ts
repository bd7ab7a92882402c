import { randomBytes } from './crypto';

/** Two hexadecimal digits for each byte. Used for idempotency keys, among others. */
export const randomHex = (bytes = 16) =>
  Array.from(randomBytes(bytes), (byte) => byte.toString(16).padStart(2, '0')).join('');
