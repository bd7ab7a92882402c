import type { heardAs as phone } from './heardAs';

const NOTHING = {};

/** A browser's text is found and read by what stands there. */
export const heardAs: typeof phone = () => NOTHING;
