import type { glassGround as phone } from './glassGround';

/** Browsers do blur what lies behind. */
export const glassGround: typeof phone = () => ({});
