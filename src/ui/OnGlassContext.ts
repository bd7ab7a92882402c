import { createContext } from 'react';

/** True for everything rendered on glass, where chips need a fill of their own. */
export const OnGlassContext = createContext(false);
