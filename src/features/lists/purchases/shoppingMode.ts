import { createStore, useStore } from '@/data/stores/createStore';

/** Lasts while one looks at other sections and tabs. Never stored: the next start is at home. */
const isShopping = createStore(false);

export const setShoppingMode = isShopping.set;

export const useShoppingMode = () => useStore(isShopping);
