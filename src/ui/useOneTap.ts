import { useEffect, useState } from 'react';

/** The longest pause between the two halves of a double tap. */
export const DOUBLE_TAP_MS = 300;

/** The same where the next question comes by itself, and slow hands are still at the last one. */
export const SLOW_DOUBLE_TAP_MS = 800;

/**
 * People tap twice where once is enough. The second half would answer the next question, or press
 * what has just come under the finger: a button rests after each tap, and when it appears. Only
 * fingers are stopped, keyboards are not.
 */
export function useOneTap(restMs = DOUBLE_TAP_MS) {
  const [isResting, setResting] = useState(true);

  useEffect(() => {
    if (!isResting) return;
    const timer = setTimeout(() => setResting(false), restMs);
    return () => clearTimeout(timer);
  }, [isResting, restMs]);

  return {
    isResting,
    once: (press: () => void) => () => {
      setResting(true);
      press();
    },
    tapStyle: { pointerEvents: isResting ? 'none' : 'auto' } as const,
  };
}
