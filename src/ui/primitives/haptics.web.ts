import type { haptics as phone } from './haptics';

const still = () => {};

/** Browsers stay still. */
export const haptics: typeof phone = {
  tap: still,
  selection: still,
  success: still,
  warning: still,
};
