import type { useWebAutoHeight as phone } from './useWebAutoHeight';

/** Lets a browser's text field grow with its text, as a phone's does. */
export const useWebAutoHeight: typeof phone = () => ({
  input: { rows: 1 },
  style: { fieldSizing: 'content' } as object,
});
