import { createStore, useStore } from './createStore';

type NewToast = {
  text: string;
  /** Settles when the action is done; until then the toast stays. */
  action?: { label: string; run: () => Promise<unknown> };
};
export type ActionToast = NewToast & { id: number };

const toast = createStore<ActionToast | null>(null);
let lastId = 0;

/** The one line above the screens. A new one takes the place of the old. */
export function showActionToast({ text, action }: NewToast) {
  lastId += 1;
  toast.set({ text, action, id: lastId });
}

/** A timer names its toast, so that it never hides the next one. */
export function hideActionToast(id?: number) {
  const current = toast.get();
  if (current && (id === undefined || id === current.id)) toast.set(null);
}

export const useActionToast = () => useStore(toast);
