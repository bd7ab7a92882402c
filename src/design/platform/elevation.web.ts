import type { elevation as phone } from './elevation';

/** Browsers have no elevation: this shadow looks like Android's. */
export const elevation: typeof phone = (height) => ({
  boxShadow: `0 ${height / 2}px ${height * 1.5}px rgba(40, 34, 28, 0.1)`,
});
