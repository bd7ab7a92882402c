import type { tokenSlot as phone } from './tokenSlot';

const KEY = 'tamiro.session-token';

/** The token that this tab last read from or wrote to `localStorage`, which all tabs share. */
let own: string | null | undefined;
const listeners = new Set<() => void>();

const isTakenOver = () => own !== undefined && localStorage.getItem(KEY) !== own;

function tellIfTakenOver() {
  if (isTakenOver()) for (const listener of [...listeners]) listener();
}

/** A tab never uses a token that another tab has stored. */
export const tokenSlot: typeof phone = {
  async read() {
    if (own === undefined) own = localStorage.getItem(KEY);
    if (!isTakenOver()) return own;
    // A suspended tab may have missed the `storage` event.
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
