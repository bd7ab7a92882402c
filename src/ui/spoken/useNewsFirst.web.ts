import type { useNewsFirst as phone } from './useNewsFirst';

/** In a browser, the app doesn't move the screen reader. */
export const useNewsFirst = ((given) => ({ ref: given, news: undefined })) as typeof phone;
