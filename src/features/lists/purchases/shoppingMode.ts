import { createStore, useStore } from '@/data/stores/createStore';

/** Outlives a switch to other sections and tabs, but isn't persisted: the app starts at home. */
const isShopping = createStore(false);

export const setShoppingMode = isShopping.set;

export const useShoppingMode = () => useStore(isShopping);
