import { useEffect, useState } from 'react';

/** The longest pause between the two halves of a double tap. */
export const DOUBLE_TAP_MS = 300;

/**
 * People tap twice where once is enough. The second half would answer the next question, or press
 * what has just come under the finger: a button rests after each tap, and when it appears. Only
 * fingers are stopped, keyboards are not.
 */
export function useOneTap() {
  const [isResting, setResting] = useState(true);

  useEffect(() => {
    if (!isResting) return;
    const timer = setTimeout(() => setResting(false), DOUBLE_TAP_MS);
    return () => clearTimeout(timer);
  }, [isResting]);

  return {
    isResting,
    once: (press: () => void) => () => {
      setResting(true);
      press();
    },
    tapStyle: { pointerEvents: isResting ? 'none' : 'auto' } as const,
  };
}
