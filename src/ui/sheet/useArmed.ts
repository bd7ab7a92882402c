import { useEffect, useState } from 'react';
import { haptics } from '@/ui/primitives/haptics';
import { useOneTap } from '@/ui/useOneTap';

export const CONFIRM_ARM_MS = 5000;

/**
 * What can't be undone happens at the second press; the first one only asks, for a while. A double
 * tap is no answer: that is what `tapStyle` on the button is for.
 */
export function useArmed(onConfirm: () => void) {
  const { once, tapStyle } = useOneTap();
  const [isArmed, setArmed] = useState(false);

  useEffect(() => {
    if (!isArmed) return;
    const timer = setTimeout(() => setArmed(false), CONFIRM_ARM_MS);
    return () => clearTimeout(timer);
  }, [isArmed]);

  const press = once(() => {
    setArmed(!isArmed);
    if (isArmed) onConfirm();
    else haptics.warning();
  });

  return { isArmed, press, tapStyle };
}
