import { truncateCodepoints } from '@/contracts/chat/truncate';
import { apiErrorMessage, isUnauthorizedError, SignedOutError, UNEXPLAINED } from '../api/errors';
import { showActionToast } from './actionToast';

/** It comes when the person has already turned to something else. */
const SHOWN_MS = 6000;
const NAME_LENGTH = 24;

/** What each failure has left undone, in the words of the change that failed: «Приз не выдан». */
const undone = new WeakMap<object, string>();

export function nameUndone(failure: Error, what: string) {
  undone.set(failure, what);
}

/**
 * «Заметка не сохранилась. Проверь интернет и попробуй снова». For a failure that no screen shows;
 * one that nobody has named was only a question, and the person is past it.
 */
export function tellUnsaved(failure: unknown, what = undone.get(Object(failure))) {
  if (!what || failure instanceof SignedOutError) return;
  // A slip on the way may look like the end of the session. If it is one, the app says so next.
  const why = isUnauthorizedError(failure) ? UNEXPLAINED : apiErrorMessage(failure);
  showActionToast({ text: `${what}. ${why}`, shownMs: SHOWN_MS });
}

/** «Отметка «Молоко» не сохранилась» */
export function tickUnsaved(title?: string) {
  if (!title) return 'Отметка не сохранилась';
  const start = truncateCodepoints(title, NAME_LENGTH);
  return `Отметка «${start === title ? title : `${start.trimEnd()}…`}» не сохранилась`;
}
