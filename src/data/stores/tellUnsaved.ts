import { truncateCodepoints } from '@/contracts/chat/truncate';
import { apiErrorMessage, isUnauthorizedError, SignedOutError, UNEXPLAINED } from '../api/errors';
import { hideActionToast, showActionToast } from './actionToast';

/** It comes when the person has already turned to something else. */
const SHOWN_MS = 6000;
const NAME_LENGTH = 24;

/** `what` is in the words of the change that failed: «Приз не выдан». */
type Undone = { what: string; change: string };

const changeOf = (what: string, input: unknown) => `${what} ${JSON.stringify(input)}`;

/** What each failure has left undone. */
const undone = new WeakMap<object, Undone>();
/** What the toast that is shown now tells of. */
let told: { change: string | undefined } | null = null;

export function nameUndone(failure: Error, what: string, input: unknown) {
  undone.set(failure, { what, change: changeOf(what, input) });
}

/** The next try has worked. A toast that still says otherwise would lead to one more. */
export function takeBackUnsaved(what: string, input: unknown) {
  if (told?.change === changeOf(what, input)) hideActionToast();
}

/**
 * «Заметка не сохранилась. Проверь интернет и попробуй снова». For a failure that no screen shows;
 * one that nobody has named was only a question, and the person is past it.
 */
export function tellUnsaved(failure: unknown, what = undone.get(Object(failure))?.what) {
  if (!what || failure instanceof SignedOutError) return;
  // A slip on the way may look like the end of the session. If it is one, the app says so next.
  const why = isUnauthorizedError(failure) ? UNEXPLAINED : apiErrorMessage(failure);
  const own = { change: undone.get(Object(failure))?.change };
  told = own;
  showActionToast({
    text: `${what}. ${why}`,
    shownMs: SHOWN_MS,
    onGone() {
      if (told === own) told = null;
    },
  });
}

/** «Отметка «Молоко» не сохранилась» */
export function tickUnsaved(title?: string) {
  if (!title) return 'Отметка не сохранилась';
  const start = truncateCodepoints(title, NAME_LENGTH);
  return `Отметка «${start === title ? title : `${start.trimEnd()}…`}» не сохранилась`;
}
