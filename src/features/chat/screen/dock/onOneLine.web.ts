import type { onOneLine as phone } from './onOneLine';

/** A browser drops line breaks and would join the words around them. */
export const onOneLine: typeof phone = (text) => text.replace(/\r?\n/g, ' ');
