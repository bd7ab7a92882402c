import { type RefObject, useEffect } from 'react';
import type { InputRef } from './BareInput';

/** The keyboard comes once the screen has arrived: both at a time would stutter. */
export function useFocusAfterEnter(input: RefObject<InputRef | null>, enabled: boolean) {
  useEffect(() => {
    if (!enabled) return;
    const timer = setTimeout(() => input.current?.focus(), 300);
    return () => clearTimeout(timer);
  }, [input, enabled]);
}
