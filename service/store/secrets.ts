import { createHash, randomBytes, randomInt, scryptSync, timingSafeEqual } from 'node:crypto';

/** 43 characters that are safe in a link. */
export const newToken = () => randomBytes(32).toString('base64url');
export const newId = () => randomBytes(12).toString('base64url');

export const hashToken = (token: string) => createHash('sha256').update(token).digest('hex');

export const newEmailCode = () => String(randomInt(1_000_000)).padStart(6, '0');

/** Without 0, 1, I and O, which people mix up when they read a code aloud. */
const CODE_LETTERS = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';
export const newCode = () =>
  Array.from({ length: 6 }, () => CODE_LETTERS[randomInt(CODE_LETTERS.length)]).join('');

/** Hashing is slow on purpose, against guessing. Each hash contains its cost. */
const COST = 2 ** 14;

export function hashPassword(password: string, cost = COST) {
  const salt = randomBytes(16);
  const key = scryptSync(password, salt, 32, { cost });
  return [salt.toString('base64'), key.toString('base64'), cost].join(':');
}

export function isPassword(password: string, hash: string | null) {
  const [salt, key, cost = COST] = (hash ?? '').split(':');
  if (!salt || !key) return false;
  const given = scryptSync(password, Buffer.from(salt, 'base64'), 32, { cost: Number(cost) });
  return timingSafeEqual(given, Buffer.from(key, 'base64'));
}
