import type { readFrom as phone } from './readFrom';

/** A browser's reader follows the keyboard's focus. */
export const readFrom: typeof phone = () => {};
