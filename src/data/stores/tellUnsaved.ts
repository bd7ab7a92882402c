import { truncateCodepoints } from '@/contracts/chat/truncate';
import { apiErrorMessage, isUnauthorizedError, SignedOutError, UNEXPLAINED } from '../api/errors';
import { hideActionToast, showActionToast } from './actionToast';

/** Longer than usual, since the member is already doing something else. */
const SHOWN_MS = 6000;
const NAME_LENGTH = 24;

/** `what`: the start of the error toast, such as «Приз не выдан». */
type Undone = { what: string; change: string };

const changeOf = (what: string, input: unknown) => `${what} ${JSON.stringify(input)}`;

/** The failed change behind each error. */
const undone = new WeakMap<object, Undone>();
/** The failed change that the current toast is about. */
let told: { change: string | undefined } | null = null;

export function nameUndone(failure: Error, what: string, input: unknown) {
  undone.set(failure, { what, change: changeOf(what, input) });
}

/** A retry has succeeded. Hides the toast about the failure, which would invite another one. */
export function takeBackUnsaved(what: string, input: unknown) {
  if (told?.change === changeOf(what, input)) hideActionToast();
}

/**
 * «Заметка не сохранилась. Проверь интернет и попробуй снова». For errors that no screen shows.
 * Without `what` nothing was to be saved, so there is nothing to report.
 */
export function tellUnsaved(failure: unknown, what = undone.get(Object(failure))?.what) {
  if (!what || failure instanceof SignedOutError) return;
  // A 401 may be a mistake. If the session is really over, the next toast says so.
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

function quoted(title: string) {
  const start = truncateCodepoints(title, NAME_LENGTH);
  return `«${start === title ? title : `${start.trimEnd()}…`}»`;
}

/** «Отметка «Молоко» не сохранилась» */
export const tickUnsaved = (title?: string) =>
  title ? `Отметка ${quoted(title)} не сохранилась` : 'Отметка не сохранилась';

/** «Не записано: «Гитара»». The next record may already stand in its place. */
export const recordUnsaved = (title: string) => `Не записано: ${quoted(title)}`;
