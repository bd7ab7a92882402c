import type * as phone from './tapsWhileTyping';

/** Browsers do so anyway, and the list would pass the unknown prop on to the DOM. */
export const TAPS_WHILE_TYPING: typeof phone.TAPS_WHILE_TYPING = {};
