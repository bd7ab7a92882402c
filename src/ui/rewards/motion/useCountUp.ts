import { useEffect, useRef, useState } from 'react';
import { useMotionReduced } from '@/design';

const COUNT_UP_MS = 520;

/** The number to show: it counts to each new value, quickly at first. */
export function useCountUp(value: number): number {
  const still = useMotionReduced();
  const [shown, setShown] = useState(value);
  const lastTarget = useRef(value);

  useEffect(() => {
    // Starts from the previous value: the stars of an interrupted count are there already.
    const from = lastTarget.current;
    lastTarget.current = value;
    if (still || from === value) return setShown(value);

    const start = performance.now();
    let frame = 0;
    const count = () => {
      const t = Math.min(1, (performance.now() - start) / COUNT_UP_MS);
      setShown(Math.round(from + (value - from) * (1 - (1 - t) ** 2)));
      if (t < 1) frame = requestAnimationFrame(count);
    };
    frame = requestAnimationFrame(count);
    return () => cancelAnimationFrame(frame);
  }, [value, still]);

  return still ? value : shown;
}
