import type { useSpoken as phone } from './useSpoken';

/** Browsers announce live regions by themselves. */
export const useSpoken: typeof phone = (_text, isAlert = false) =>
  isAlert ? { role: 'alert' } : { 'aria-live': 'polite' };
