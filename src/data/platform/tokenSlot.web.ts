import type { tokenSlot as phone } from './tokenSlot';

const KEY = 'tamiro.session-token';

/** What this tab last found or left in the storage that all tabs share. */
let own: string | null | undefined;
const listeners = new Set<() => void>();

const isTakenOver = () => own !== undefined && localStorage.getItem(KEY) !== own;

function tellIfTakenOver() {
  if (isTakenOver()) for (const listener of [...listeners]) listener();
}

/** A tab never speaks with a token that another one has left here. */
export const tokenSlot: typeof phone = {
  async read() {
    if (own === undefined) own = localStorage.getItem(KEY);
    if (!isTakenOver()) return own;
    // A tab that slept in the background may have missed the news.
    tellIfTakenOver();
    return null;
  },
  async write(token) {
    localStorage.setItem(KEY, token);
    own = token;
  },
  async clear() {
    localStorage.removeItem(KEY);
    own = null;
  },

  isTakenOver,
  onTakenOver(listener) {
    listeners.add(listener);
    addEventListener('storage', tellIfTakenOver);
    return () => listeners.delete(listener);
  },
  follow() {
    own = localStorage.getItem(KEY);
  },
};
