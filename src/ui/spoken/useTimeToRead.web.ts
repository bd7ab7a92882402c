import type { useTimeToRead as phone } from './useTimeToRead';

/** Browsers have no such setting. */
export const useTimeToRead: typeof phone = (usualMs) => usualMs;
