import { createContext } from 'react';

/**
 * Whether something lies over this part of a screen. It is asked, not watched: being covered draws
 * nothing anew.
 */
export const Beneath = createContext<() => boolean>(() => false);
