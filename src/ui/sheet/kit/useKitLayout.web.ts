import type { useKitLayout as phone } from './useKitLayout';

/** A browser would stretch the words together with their container. */
export const useKitLayout: typeof phone = () => undefined;
