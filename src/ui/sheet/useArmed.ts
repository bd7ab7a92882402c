import { useEffect, useState } from 'react';
import { haptics } from '@/ui/primitives/haptics';
import { useTimeToRead } from '@/ui/spoken/useTimeToRead';

export const CONFIRM_ARM_MS = 5000;

/**
 * For actions that can't be undone: the first press only asks, and a second one within a few
 * seconds confirms. One button has to do both, so that a double tap only asks.
 */
export function useArmed(onConfirm: () => void) {
  const [isArmed, setArmed] = useState(false);
  const armedMs = useTimeToRead(CONFIRM_ARM_MS);

  useEffect(() => {
    if (!isArmed) return;
    const timer = setTimeout(() => setArmed(false), armedMs);
    return () => clearTimeout(timer);
  }, [isArmed, armedMs]);

  const press = () => {
    setArmed(!isArmed);
    if (isArmed) onConfirm();
    else haptics.warning();
  };

  return { isArmed, press };
}
