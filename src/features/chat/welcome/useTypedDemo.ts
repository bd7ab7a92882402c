import { useEffect, useState } from 'react';
import { useMotionReduced } from '@/design';
import { typeset } from '@/ui/typeset';
import { WELCOME_DEMOS } from '../model/suggestions';

const LETTER_MS = 34;
const PAUSE_MS = 3200;

/** Types the demos one after another. With reduced motion, the chosen one is shown at once. */
export function useTypedDemo() {
  const still = useMotionReduced();
  const [{ index, count }, setPlace] = useState({ index: 0, count: 0 });
  const demo = WELCOME_DEMOS[index] ?? WELCOME_DEMOS[0];
  // Typeset as a whole, or a word could jump to another line while the next one is typed.
  const phrase = typeset(demo.phrase);
  const isFinished = still || count >= phrase.length;

  useEffect(() => {
    if (still) return;
    const next = isFinished
      ? { index: (index + 1) % WELCOME_DEMOS.length, count: 0 }
      : { index, count: count + 1 };
    const timer = setTimeout(() => setPlace(next), isFinished ? PAUSE_MS : LETTER_MS);
    return () => clearTimeout(timer);
  }, [still, isFinished, index, count]);

  return {
    index,
    demo,
    isFinished,
    typed: isFinished ? phrase : phrase.slice(0, count),
    choose: (chosen: number) => setPlace({ index: chosen, count: 0 }),
  };
}
