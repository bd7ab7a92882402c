import { useEffect, useState } from 'react';
import { useMotionReduced } from '@/design';

/** As many rows on either side of today's as a frame has time for. */
const AT_ONCE = 1;

/**
 * The year is built from today outwards, a little with each frame: all at once would hold it up.
 * Without motion nothing waits for it, and it is there at once.
 */
export function useRowsAround(today: number, count: number): number[] {
  const [reach, setReach] = useState(useMotionReduced() ? count : AT_ONCE);
  const isWhole = reach >= Math.max(today, count - 1 - today);

  useEffect(() => {
    if (isWhole) return;
    const frame = requestAnimationFrame(() => setReach(reach + AT_ONCE));
    return () => cancelAnimationFrame(frame);
  }, [reach, isWhole]);

  const first = Math.max(0, today - reach);
  const last = Math.min(count - 1, today + reach);
  return Array.from({ length: last - first + 1 }, (_, index) => first + index);
}
