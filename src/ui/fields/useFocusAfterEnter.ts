import { type RefObject, useEffect } from 'react';
import type { InputRef } from './BareInput';

/** Focuses the input after the screen's transition, which would stutter with the keyboard. */
export function useFocusAfterEnter(input: RefObject<InputRef | null>, enabled: boolean) {
  useEffect(() => {
    if (!enabled) return;
    const timer = setTimeout(() => input.current?.focus(), 300);
    return () => clearTimeout(timer);
  }, [input, enabled]);
}
