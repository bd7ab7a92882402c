/*
 * Colours the page's body directly, with no promise to wait for.
 */
import type { setSystemBackground as phone } from './systemBackground';

export const setSystemBackground: typeof phone = (color) => {
  document.body.style.backgroundColor = color;
};
