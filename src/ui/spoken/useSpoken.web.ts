import type { useSpoken as phone } from './useSpoken';

/** A browser watches what is marked as live. */
export const useSpoken: typeof phone = (_text, isAlert = false) =>
  isAlert ? { role: 'alert' } : { 'aria-live': 'polite' };
