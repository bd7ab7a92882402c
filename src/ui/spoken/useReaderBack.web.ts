import type { useReaderBack as phone } from './useReaderBack';

const NOTHING = {};

/** A browser's reader follows the keyboard's focus. */
export const useReaderBack: typeof phone = () => NOTHING;
