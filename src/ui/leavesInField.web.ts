import type { leavesInField as phone } from './leavesInField';

/** A browser would take them out, and a field that closes when it is left would be gone. */
export const leavesInField: typeof phone = {
  onMouseDown: (event: Event) => event.preventDefault(),
} as object;
