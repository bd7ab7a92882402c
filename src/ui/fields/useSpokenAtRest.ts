import { useEffect, useState } from 'react';
import { useSpoken } from '@/ui/spoken/useSpoken';

const REST_MS = 1000;

/** Announces the state of a field once typing pauses: at every letter, it would drown the keys. */
export function useSpokenAtRest(words: string | null, typed = '', isAlert = false) {
  const [settled, settle] = useState<string | null>(null);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each letter restarts the timer.
  useEffect(() => {
    const timer = setTimeout(() => settle(words), REST_MS);
    return () => clearTimeout(timer);
  }, [words, typed]);

  return useSpoken(settled, isAlert);
}
