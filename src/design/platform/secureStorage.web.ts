import type { secureStorage as phone } from './secureStorage';

/** A browser has no vault; the page's own storage is the closest it offers. */
export const secureStorage: typeof phone = {
  getItem: async (key) => localStorage.getItem(key),
  setItem: async (key, value) => localStorage.setItem(key, value),
  deleteItem: async (key) => localStorage.removeItem(key),
};
