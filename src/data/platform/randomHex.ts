import { randomBytes } from './crypto';

/** Two hexadecimal digits for each byte: keys that let the service recognise a repeated request. */
export const randomHex = (bytes = 16) =>
  Array.from(randomBytes(bytes), (byte) => byte.toString(16).padStart(2, '0')).join('');
