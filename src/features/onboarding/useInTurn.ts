import { useEffect, useState } from 'react';
import { useMotionReduced } from '@/design';

/**
 * How many of `count` items to mount: one more per frame, because all at once would make the film
 * stutter. With reduced motion nothing plays, so all mount together after the first frame.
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
