import { useEffect } from 'react';
import { sayOnArrival } from './sayOnArrival';
import type { useSpoken } from './useSpoken';

/** `useSpoken` for what comes just as a form closes, and the reader is on its way back. */
export const useSpokenOnArrival: typeof useSpoken = (text) => {
  useEffect(() => {
    if (text) sayOnArrival(text);
  }, [text]);
  return NOTHING_MORE;
};

const NOTHING_MORE = {};
