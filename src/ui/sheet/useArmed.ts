import { useEffect, useState } from 'react';
import { haptics } from '@/ui/primitives/haptics';

export const CONFIRM_ARM_MS = 5000;

/**
 * What can't be undone happens at the second press; the first one only asks, for a while. One button
 * has to ask and to answer: then a double tap only asks.
 */
export function useArmed(onConfirm: () => void) {
  const [isArmed, setArmed] = useState(false);

  useEffect(() => {
    if (!isArmed) return;
    const timer = setTimeout(() => setArmed(false), CONFIRM_ARM_MS);
    return () => clearTimeout(timer);
  }, [isArmed]);

  const press = () => {
    setArmed(!isArmed);
    if (isArmed) onConfirm();
    else haptics.warning();
  };

  return { isArmed, press };
}
