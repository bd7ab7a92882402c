import { useEffect, useState } from 'react';
import { haptics } from '@/ui/primitives/haptics';
import { useTimeToRead } from '@/ui/spoken/useTimeToRead';

export const CONFIRM_ARM_MS = 5000;

/**
 * What can't be undone happens at the second press; the first one only asks, for a while. One button
 * has to ask and to answer: then a double tap only asks.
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
