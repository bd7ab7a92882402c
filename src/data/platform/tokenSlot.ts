import { secureStorage } from '@/design/platform/secureStorage';

const KEY = 'tamiro.session-token';

/** The place of the session's token. A phone runs the app once: nobody else ever changes it. */
export const tokenSlot = {
  read: () => secureStorage.getItem(KEY),
  write: (token: string) => secureStorage.setItem(KEY, token),
  clear: () => secureStorage.deleteItem(KEY),

  /** Another tab has signed in or out. Until this one follows, it reads no token. */
  isTakenOver: (): boolean => false,
  onTakenOver:
    (_listener: () => void): (() => void) =>
    () => {},
  /** From now on, whatever is stored is this tab's own. */
  follow: () => {},
};
