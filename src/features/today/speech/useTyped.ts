import { useEffect, useState } from 'react';
import { useMotionReduced } from '@/design';

const TICK_MS = 32;
const CHAR_MS = 18;
const LONGEST_MS = 900;

/** A long text is typed faster: none takes more than a second. */
const charsPerTick = (length: number) =>
  Math.ceil((length * TICK_MS) / Math.min(LONGEST_MS, CHAR_MS * length));

/** How much of a text is typed by now. Words that change on the way are not typed again. */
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
