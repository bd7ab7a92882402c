import { useEffect, useState } from 'react';

const DOUBLE_TAP_MS = 300;

/**
 * For the button that leads from question to question and stays in its place: the second half of
 * a double tap would answer the next one. Fingers are stopped, keyboards are not.
 */
export function useOneTap() {
  const [isTapped, setTapped] = useState(false);

  useEffect(() => {
    if (!isTapped) return;
    const timer = setTimeout(() => setTapped(false), DOUBLE_TAP_MS);
    return () => clearTimeout(timer);
  }, [isTapped]);

  return {
    tapped: () => setTapped(true),
    tapStyle: { pointerEvents: isTapped ? 'none' : 'auto' } as const,
  };
}
