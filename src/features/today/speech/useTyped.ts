import { useEffect, useState } from 'react';
import { useMotionReduced } from '@/design';

const TICK_MS = 32;
const CHAR_MS = 18;
const LONGEST_MS = 900;

/** Longer texts are typed faster, so that none takes more than a second. */
const charsPerTick = (length: number) =>
  Math.ceil((length * TICK_MS) / Math.min(LONGEST_MS, CHAR_MS * length));

/** How many letters of a text are typed so far. A text that changes meanwhile isn't typed again. */
export function useTyped(text: string) {
  const still = useMotionReduced();
  const [length] = useState(text.length);
  const [count, setCount] = useState(0);
  const isTyped = still || count >= length;

  useEffect(() => {
    if (isTyped) return;
    const timer = setInterval(() => setCount((typed) => typed + charsPerTick(length)), TICK_MS);
    return () => clearInterval(timer);
  }, [isTyped, length]);

  return isTyped ? Number.POSITIVE_INFINITY : count;
}
