import type { elevation as phone } from './elevation';

/** Browsers don't know how high a view lies, so its shadow is drawn to look like the phone's. */
export const elevation: typeof phone = (height) => ({
  boxShadow: `0 ${height / 2}px ${height * 1.5}px rgba(40, 34, 28, 0.1)`,
});
