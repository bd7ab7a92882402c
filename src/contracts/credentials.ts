import { z } from 'zod';
import { INVITE_CODE_LENGTH, PASSWORD_MIN_LENGTH } from './accountConstants';

/**
 * «ab3-k7p» is read as AB3K7P. Upper-cased first, because the filter would drop lower-case letters.
 */
export const inviteCodeSchema = z
  .string()
  .overwrite((code) => code.toUpperCase().replace(/[^A-Z0-9]/g, ''))
  .length(INVITE_CODE_LENGTH, `Код приглашения состоит из ${INVITE_CODE_LENGTH} символов`);

export const emailSchema = z
  .string()
  .trim()
  .toLowerCase()
  .max(254)
  .pipe(z.email('Введи корректный адрес почты'));

/** Never trimmed: a space may be part of someone's password. */
export const passwordSchema = z
  .string()
  .min(PASSWORD_MIN_LENGTH, `Пароль — минимум ${PASSWORD_MIN_LENGTH} символов`)
  .max(128, 'Пароль — максимум 128 символов');

/** An idempotency key: a retry with the same key can't create a second family or member. */
export const requestKeySchema = z.string().min(16).max(64);

export const emailTokenSchema = z.string().min(32).max(128);
