import type { tickRole as phone } from './tickRole';

/** In a browser, another role would replace the element, and the keyboard focus would be lost. */
export const tickRole: typeof phone = (isTicked) => ({
  accessibilityRole: 'checkbox',
  'aria-checked': isTicked,
});
