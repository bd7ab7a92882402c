import type { useKitLayout as phone } from './useKitLayout';

/** A browser would stretch the text together with its container. */
export const useKitLayout: typeof phone = () => undefined;
