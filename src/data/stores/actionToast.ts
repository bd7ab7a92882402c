import { createStore, useStore } from './createStore';

type NewToast = {
  text: string;
  /** Settles when the action is done; until then the toast stays. */
  action?: { label: string; run: () => Promise<unknown> };
  /** For one that must not be missed: it stays longer than the usual three seconds. */
  shownMs?: number;
  /** It tells why its member has been signed out. Any other goes with the session. */
  outlivesSession?: boolean;
  /** Hidden or replaced: its action can't be taken any more. */
  onGone?: () => void;
};
export type ActionToast = NewToast & { id: number };

const toast = createStore<ActionToast | null>(null);
let lastId = 0;

function replaceWith(next: ActionToast | null) {
  const gone = toast.get();
  toast.set(next);
  gone?.onGone?.();
}

/** The one line above the screens. A new one takes the place of the old. */
export function showActionToast(next: NewToast) {
  // Whatever was on its way when the session ended fails after it, and nobody is there to be told.
  if (toast.get()?.outlivesSession && !next.outlivesSession) return next.onGone?.();
  lastId += 1;
  replaceWith({ ...next, id: lastId });
}

/** A timer names its toast, so that it never hides the next one. */
export function hideActionToast(id?: number) {
  const current = toast.get();
  if (current && (id === undefined || id === current.id)) replaceWith(null);
}

export const actionToast = toast.get;
export const useActionToast = () => useStore(toast);
