/*
 * Keeps the Russian texts that explain failed notification changes and decides which error
 * messages a member may read.
 */
import { ApiError } from '../api/errors';

export const NATIVE_PERMISSION_DENIED_MESSAGE =
  'Разрешение на уведомления не выдано — включи его в настройках устройства';
export const NATIVE_TOKEN_TAKEN_MESSAGE =
  'Уведомления этого устройства привязаны к другому аккаунту — войди в него и выключи их там';
export const NATIVE_PUSH_UNCONFIGURED_MESSAGE =
  'Уведомления пока не настроены в этой сборке приложения';

/**
 * Matched by exact text: an Error built with a reworded copy of a message falls back, so throw
 * these constants.
 */
const OWN_MESSAGES = [
  NATIVE_PERMISSION_DENIED_MESSAGE,
  NATIVE_TOKEN_TAKEN_MESSAGE,
  NATIVE_PUSH_UNCONFIGURED_MESSAGE,
];

/** Messages of other errors are written for developers: the member sees the fallback. */
export const pushErrorMessage = (error: unknown, fallback: string): string =>
  error instanceof ApiError || (error instanceof Error && OWN_MESSAGES.includes(error.message))
    ? error.message
    : fallback;
