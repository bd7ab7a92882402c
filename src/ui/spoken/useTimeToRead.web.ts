import type { useTimeToRead as phone } from './useTimeToRead';

/** A browser has no such wish to tell. */
export const useTimeToRead: typeof phone = (usualMs) => usualMs;
