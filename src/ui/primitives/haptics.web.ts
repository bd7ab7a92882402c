import type { haptics as phone } from './haptics';

const still = () => {};

/** Browsers give no haptic feedback. */
export const haptics: typeof phone = {
  tap: still,
  selection: still,
  success: still,
  warning: still,
};
