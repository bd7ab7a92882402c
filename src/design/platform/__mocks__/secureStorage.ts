import type { secureStorage as phone } from '../secureStorage';

/** The phone's vault, for tests: look inside or break it through `vault`. */
export const vault = new Map<string, string>();

export const secureStorage: typeof phone = {
  getItem: async (key) => vault.get(key) ?? null,
  setItem: async (key, value) => {
    vault.set(key, value);
  },
  deleteItem: async (key) => {
    vault.delete(key);
  },
};
