import type { secureStorage as phone } from './secureStorage';

/** Browsers have no secure storage, so this is `localStorage`. */
export const secureStorage: typeof phone = {
  getItem: async (key) => localStorage.getItem(key),
  setItem: async (key, value) => localStorage.setItem(key, value),
  deleteItem: async (key) => localStorage.removeItem(key),
};
