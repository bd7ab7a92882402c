import { useEffect, useEffectEvent } from 'react';
import type { useWayBack as phone } from './useWayBack';

/** A keyboard's way back is Escape. */
export const useWayBack: typeof phone = (close) => {
  const onKey = useEffectEvent(({ key, repeat, isComposing }: KeyboardEvent) => {
    if (key !== 'Escape' || repeat || isComposing) return;
    // A sheet that lies on top closes by itself, and alone.
    if (!document.querySelector('[role="dialog"]')) close();
  });

  useEffect(() => {
    // On the key's way down: a text field keeps its keys to itself.
    const listener = (event: KeyboardEvent) => onKey(event);
    document.addEventListener('keydown', listener, true);
    return () => document.removeEventListener('keydown', listener, true);
  }, []);
};
