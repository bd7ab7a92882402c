/*
 * Takes a button out of the Tab order; scripts can still focus it.
 */
import type { offTab as phone } from './offTab';

export const offTab: typeof phone = { tabIndex: -1 };
