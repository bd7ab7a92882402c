import type * as phone from './readFrom';

/** A browser's reader follows the keyboard's focus. */
export const readFrom: typeof phone.readFrom = () => {};
export const lastReadAt: typeof phone.lastReadAt = () => 0;
