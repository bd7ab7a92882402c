import type { leavesInField as phone } from './leavesInField';

/** A browser would blur the field on mouse down, and a field that closes on blur would be gone. */
export const leavesInField: typeof phone = {
  onMouseDown: (event: Event) => event.preventDefault(),
} as object;
