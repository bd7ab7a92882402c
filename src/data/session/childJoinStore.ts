import { secureStorage } from '@/design/platform/secureStorage';

const TOKEN_KEY = 'tamiro.child-join-token';

/** A child's request to be let into a family. With its token this phone asks how it went. */
export const childJoinStore = {
  waiting: async () => Boolean(await secureStorage.getItem(TOKEN_KEY)),
  token: () => secureStorage.getItem(TOKEN_KEY),
  save: (token: string) => secureStorage.setItem(TOKEN_KEY, token),
  clear: () => secureStorage.deleteItem(TOKEN_KEY),
};
