import { useEffect, useEffectEvent, useState } from 'react';
import type { MascotTrigger } from '@/ui/mascot';

const SURPRISES = ['jump', 'catch', 'wave'] as const satisfies MascotTrigger[];
const WAIT_MS = { min: 45_000, span: 45_000 };

type Idler = {
  /** He has nothing to do. */
  isIdle: boolean;
  /** He is on his feet and in his place. */
  canMove: boolean;
};

/**
 * Now and then he does something for no reason. He sits for most of his idle time: what occurs to
 * him there waits until he gets up.
 */
export function useIdleSurprise({ isIdle, canMove }: Idler, fire: (move: MascotTrigger) => void) {
  const [isDue, setDue] = useState(false);
  const surprise = useEffectEvent(() => {
    setDue(false);
    fire(SURPRISES[Math.floor(Math.random() * SURPRISES.length)] ?? 'wave');
  });

  useEffect(() => {
    if (!isIdle || isDue) return;
    const timer = setTimeout(() => setDue(true), WAIT_MS.min + Math.random() * WAIT_MS.span);
    return () => clearTimeout(timer);
  }, [isIdle, isDue]);

  useEffect(() => {
    if (!isDue) return;
    if (!isIdle) setDue(false);
    else if (canMove) surprise();
  }, [isDue, isIdle, canMove]);
}
