import { useEffect, useState } from 'react';
import type { GestureResponderEvent } from 'react-native';

/** What still takes no presses by then is said to take none. */
const ANSWERED_MS = 5000;

/**
 * Most controls take no presses while the answer to the last one is on its way. A screen reader would
 * call them unavailable right after its own press, as if that had failed: `isAnswering` is the time
 * in which such a control keeps its word and is only deaf.
 */
export function useAnswering(isDisabled: boolean) {
  const [pressedAt, setPressedAt] = useState<number | null>(null);

  useEffect(() => {
    if (pressedAt === null) return;
    const timer = setTimeout(() => setPressedAt(null), ANSWERED_MS);
    return () => clearTimeout(timer);
  }, [pressedAt]);

  return {
    isAnswering: isDisabled && pressedAt !== null,
    notePress: (event: GestureResponderEvent) => {
      // A reader's double tap comes as a click, which happens at no point.
      if (event.nativeEvent?.pageX === undefined) setPressedAt(Date.now());
    },
  };
}
