import { secureStorage } from '@/design/platform/secureStorage';
import { randomHex } from '../platform/randomHex';

const TOKEN_KEY = 'tamiro.child-join-token';
const REQUEST_KEY = 'tamiro.child-join-request';
const CODE_KEY = 'tamiro.child-join-code';

let isWaiting: boolean | undefined;

/** A child's request to join a family. With its token this phone asks for the answer. */
export const childJoinStore = {
  async waiting() {
    isWaiting = Boolean(await secureStorage.getItem(TOKEN_KEY));
    return isWaiting;
  },
  /** The last result of `waiting`, for a screen's first render, which would be empty without it. */
  wasWaiting: () => isWaiting,
  token: () => secureStorage.getItem(TOKEN_KEY),
  /** The invite code of the request, which is sent again if the child corrects their name. */
  code: () => secureStorage.getItem(CODE_KEY),
  async save(token: string, code: string) {
    await secureStorage.setItem(CODE_KEY, code);
    await secureStorage.setItem(TOKEN_KEY, token);
    isWaiting = true;
  },
  /**
   * Identifies the request, also that of an adult who joins at once. Stored before it is sent: its
   * response may be lost, and the app closed.
   */
  requestKey: async () => {
    const kept = await secureStorage.getItem(REQUEST_KEY);
    if (kept) return kept;
    const key = randomHex();
    await secureStorage.setItem(REQUEST_KEY, key);
    return key;
  },
  clear: async () => {
    await secureStorage.deleteItem(TOKEN_KEY);
    isWaiting = false;
    await secureStorage.deleteItem(REQUEST_KEY);
    await secureStorage.deleteItem(CODE_KEY);
  },
};
