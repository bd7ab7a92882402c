import type * as phone from './tapsWhileTyping';

/** A browser does so by itself, and its list would hand the phone's word on to the page. */
export const TAPS_WHILE_TYPING: typeof phone.TAPS_WHILE_TYPING = {};
