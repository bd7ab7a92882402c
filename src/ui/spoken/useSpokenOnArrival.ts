import { useEffect, useEffectEvent } from 'react';
import { useCurrentScreen } from '@/data/cache/onScreen';
import { sayOnArrival } from './sayOnArrival';
import type { useSpoken } from './useSpoken';

/** `useSpoken` for text that mounts while a form closes and the focus is on its way back. */
export const useSpokenOnArrival: typeof useSpoken = (text) => {
  const { isInFront } = useCurrentScreen();
  const tell = useEffectEvent((news: string) => isInFront() && sayOnArrival(news));
  useEffect(() => {
    if (text) tell(text);
  }, [text]);
  return NOTHING_MORE;
};

const NOTHING_MORE = {};
