import type { useWebAutoHeight as phone } from './useWebAutoHeight';

/** Tells the browser's text field to do what the phone's does unasked. */
export const useWebAutoHeight: typeof phone = () => ({
  input: { rows: 1 },
  style: { fieldSizing: 'content' } as object,
});
