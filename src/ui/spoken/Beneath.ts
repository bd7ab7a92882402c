import { createContext } from 'react';

/**
 * Whether something covers this part of a screen. Read on demand, so covering doesn't re-render it.
 */
export const Beneath = createContext<() => boolean>(() => false);
