import { useEffect, useEffectEvent } from 'react';
import type { useWayBack as phone } from './useWayBack';

/** On a keyboard, Escape is the back button. */
export const useWayBack: typeof phone = (close) => {
  const onKey = useEffectEvent(({ key, repeat, isComposing }: KeyboardEvent) => {
    if (key !== 'Escape' || repeat || isComposing) return;
    // A sheet above the overlay closes by itself, and the overlay stays.
    if (!document.querySelector('[role="dialog"]')) close();
  });

  useEffect(() => {
    // In the capture phase, because text fields stop the event.
    const listener = (event: KeyboardEvent) => onKey(event);
    document.addEventListener('keydown', listener, true);
    return () => document.removeEventListener('keydown', listener, true);
  }, []);
};
