import { createContext, use, useState } from 'react';
import { calmEnter, useMotionReduced } from '@/design';

/**
 * Whether the row around has only just come. The list says no for its history: a row is mounted
 * again each time it scrolls into view, and that is no news.
 */
export const ArrivalContext = createContext(true);

/** For `entering`. Decided once, when the row is mounted. */
export function useEntering() {
  const isArriving = use(ArrivalContext);
  const still = useMotionReduced();
  const [entering] = useState(() => (isArriving && !still ? calmEnter() : undefined));
  return entering;
}
