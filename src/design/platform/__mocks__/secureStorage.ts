import type { secureStorage as phone } from '../secureStorage';

/** The mock's contents, for tests to read and change. */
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
