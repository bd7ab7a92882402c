import type { onOneLine as phone } from './onOneLine';

/** A browser's drops it, and glues the words on both sides together. */
export const onOneLine: typeof phone = (text) => text.replace(/\r?\n/g, ' ');
