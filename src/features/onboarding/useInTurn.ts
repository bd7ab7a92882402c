import { useEffect, useState } from 'react';
import { useMotionReduced } from '@/design';

/**
 * How many of these have had their turn: one more with each frame, for all at once would hold the
 * film up. Without motion nothing waits for them, and they come together after the first picture.
 */
export function useInTurn(count: number): number {
  const [reached, reach] = useState(0);
  const atOnce = useMotionReduced() ? count : 1;
  const isDone = reached >= count;

  useEffect(() => {
    if (isDone) return;
    const frame = requestAnimationFrame(() => reach(reached + atOnce));
    return () => cancelAnimationFrame(frame);
  }, [reached, atOnce, isDone]);

  return Math.min(reached, count);
}
