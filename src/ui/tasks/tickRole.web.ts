import type { tickRole as phone } from './tickRole';

/** A browser would build a button anew, and the keyboard would lose its place at each tick. */
export const tickRole: typeof phone = (isTicked) => ({
  accessibilityRole: 'checkbox',
  'aria-checked': isTicked,
});
