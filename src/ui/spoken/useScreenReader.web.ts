import type { useScreenReader as phone } from './useScreenReader';

/** A browser doesn't tell. */
export const useScreenReader: typeof phone = () => false;
