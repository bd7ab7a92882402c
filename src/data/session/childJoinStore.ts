import { secureStorage } from '@/design/platform/secureStorage';
import { randomHex } from '../platform/randomHex';

const TOKEN_KEY = 'tamiro.child-join-token';
const REQUEST_KEY = 'tamiro.child-join-request';
const CODE_KEY = 'tamiro.child-join-code';

let isWaiting: boolean | undefined;

/** A child's request to be let into a family. With its token this phone asks how it went. */
export const childJoinStore = {
  async waiting() {
    isWaiting = Boolean(await secureStorage.getItem(TOKEN_KEY));
    return isWaiting;
  },
  /** What `waiting` has last found. A screen that can't wait for it would begin with an empty frame. */
  wasWaiting: () => isWaiting,
  token: () => secureStorage.getItem(TOKEN_KEY),
  /** The invite with which they have asked: under a corrected name, they ask with it again. */
  code: () => secureStorage.getItem(CODE_KEY),
  async save(token: string, code: string) {
    await secureStorage.setItem(CODE_KEY, code);
    await secureStorage.setItem(TOKEN_KEY, token);
    isWaiting = true;
  },
  /** Kept before the request goes out: its answer may be lost, and the app closed over it. */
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
