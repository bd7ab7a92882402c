import type * as phone from './readFrom';

/** In a browser, screen readers follow the keyboard focus. */
export const readFrom: typeof phone.readFrom = () => {};
export const lastReadAt: typeof phone.lastReadAt = () => 0;
