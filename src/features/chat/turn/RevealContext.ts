import { createContext } from 'react';

/** Scrolls the list to an entry. If the entry is taller than the screen, to its top. */
export const RevealContext = createContext<(entryId: string) => void>(() => {});
