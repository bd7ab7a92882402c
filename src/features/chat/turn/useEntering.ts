import { createContext, use, useState } from 'react';
import { calmEnter, useMotionReduced } from '@/design';

/**
 * Whether the surrounding row is new. The rows of the history aren't, although they mount again
 * each time they scroll into view.
 */
export const ArrivalContext = createContext(true);

/** The value for `entering`, decided once on mount. */
export function useEntering() {
  const isArriving = use(ArrivalContext);
  const still = useMotionReduced();
  const [entering] = useState(() => (isArriving && !still ? calmEnter() : undefined));
  return entering;
}
