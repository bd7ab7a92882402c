import type { useNewsFirst as phone } from './useNewsFirst';

/** Nobody takes a browser's reader anywhere. */
export const useNewsFirst = ((given) => ({ ref: given, news: undefined })) as typeof phone;
