import { createContext } from 'react';

/** Asks the list to scroll to an entry, from its top if it has grown taller than the screen. */
export const RevealContext = createContext<(entryId: string) => void>(() => {});
