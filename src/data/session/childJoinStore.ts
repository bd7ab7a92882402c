import { secureStorage } from '@/design/platform/secureStorage';
import { randomHex } from '../api/random';

const TOKEN_KEY = 'tamiro.child-join-token';
const REQUEST_KEY = 'tamiro.child-join-request';

/** A child's request to be let into a family. With its token this phone asks how it went. */
export const childJoinStore = {
  waiting: async () => Boolean(await secureStorage.getItem(TOKEN_KEY)),
  token: () => secureStorage.getItem(TOKEN_KEY),
  save: (token: string) => secureStorage.setItem(TOKEN_KEY, token),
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
    await secureStorage.deleteItem(REQUEST_KEY);
  },
};
