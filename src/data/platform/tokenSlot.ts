import { secureStorage } from '@/design/platform/secureStorage';

const KEY = 'tamiro.session-token';

/** The stored session token. On a phone, unlike in a browser's tabs, nobody else changes it. */
export const tokenSlot = {
  read: () => secureStorage.getItem(KEY),
  write: (token: string) => secureStorage.setItem(KEY, token),
  clear: () => secureStorage.deleteItem(KEY),

  /** Whether another tab has signed in or out. Until `follow` is called, `read` returns null. */
  isTakenOver: (): boolean => false,
  onTakenOver:
    (_listener: () => void): (() => void) =>
    () => {},
  /** Accepts whatever is stored now as this tab's own session. */
  follow: () => {},
};
