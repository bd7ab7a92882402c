import type { useScreenReader as phone } from './useScreenReader';

/** Browsers don't tell. */
export const useScreenReader: typeof phone = () => false;
