import { createStore, useStore } from './createStore';

type NewToast = {
  text: string;
  /** What the toast is about. Whoever settles that hides the toast. */
  about?: string;
  /**
   * Settles when the action is done; until then the toast stays. `done` is what a screen reader says
   * of a success, which others see. A failure answers false, and has a toast of its own.
   */
  action?: { label: string; run: () => Promise<unknown>; done?: string };
  /** For one that must not be missed: it stays longer than the usual three seconds. */
  shownMs?: number;
  /** For the reason why the member was signed out. All other toasts are hidden with the session. */
  outlivesSession?: boolean;
  /** Called when the toast is hidden or replaced: its action is no longer available. */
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

/** Shows a toast above all screens. It replaces the previous one. */
export function showActionToast(next: NewToast) {
  // Requests of an ended session fail after it. Their errors must not hide the reason for its end.
  if (toast.get()?.outlivesSession && !next.outlivesSession) return next.onGone?.();
  lastId += 1;
  replaceWith({ ...next, id: lastId });
}

/** Timers pass the id of their toast, so that they never hide the next one. */
export function hideActionToast(id?: number) {
  const current = toast.get();
  if (current && (id === undefined || id === current.id)) replaceWith(null);
}

export const actionToast = toast.get;
export const useActionToast = () => useStore(toast);
