import type { heardAs as phone } from './heardAs';

const NOTHING = {};

/** In a browser, screen readers read the text as it is written. */
export const heardAs: typeof phone = () => NOTHING;
