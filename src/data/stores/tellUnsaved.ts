import { truncateCodepoints } from '@/contracts/chat/truncate';
import { apiErrorMessage, isUnauthorizedError } from '../api/errors';
import { showActionToast } from './actionToast';

/** It comes when the person has already turned to something else. */
const SHOWN_MS = 6000;
const NAME_LENGTH = 24;

/** What each failure has left undone, in the words of the change that failed: «Приз не выдан». */
const undone = new WeakMap<object, string>();

/** The request, whose failure knows from now on what it has left undone. */
export const naming = <Answer>(what: string, request: Promise<Answer>) =>
  request.catch((failure) => {
    if (failure instanceof Error) undone.set(failure, what);
    throw failure;
  });

/**
 * «Заметка не сохранилась. Проверь интернет и попробуй снова». For a failure that no screen shows;
 * one that nobody has named was only a question, and the person is past it.
 */
export function tellUnsaved(failure: unknown, what = undone.get(Object(failure))) {
  if (!what || isUnauthorizedError(failure)) return;
  showActionToast({ text: `${what}. ${apiErrorMessage(failure)}`, shownMs: SHOWN_MS });
}

/** «Отметка «Молоко» не сохранилась» */
export function tickUnsaved(title: string) {
  const start = truncateCodepoints(title, NAME_LENGTH);
  return `Отметка «${start === title ? title : `${start.trimEnd()}…`}» не сохранилась`;
}
