import { useEffect, useState } from 'react';
import { useMotionReduced } from '@/design';

/**
 * How many of these have had their turn: one more with each frame, for all at once would hold the
 * film up. Without motion nothing waits for them, and they are there at once.
 */
export function useInTurn(count: number): number {
  const [reached, reach] = useState(useMotionReduced() ? count : 0);
  const isDone = reached >= count;

  useEffect(() => {
    if (isDone) return;
    const frame = requestAnimationFrame(() => reach(reached + 1));
    return () => cancelAnimationFrame(frame);
  }, [reached, isDone]);

  return Math.min(reached, count);
}
