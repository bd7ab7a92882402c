import { createContext } from 'react';

/** True for everything drawn on glass, where chips need a fill of their own. */
export const OnGlassContext = createContext(false);
