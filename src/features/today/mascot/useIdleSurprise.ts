import { useEffect, useEffectEvent, useState } from 'react';
import type { MascotTrigger } from '@/ui/mascot';

const SURPRISES = ['jump', 'catch', 'wave'] as const satisfies MascotTrigger[];
const WAIT_MS = { min: 45_000, span: 45_000 };

type Idler = {
  /** Whether he has nothing to do. */
  isIdle: boolean;
  /** Whether he is standing at his place. */
  canMove: boolean;
};

/**
 * Now and then Тамиро jumps or waves for no reason. He mostly sits while idle, so a surprise that
 * comes due waits until he stands up.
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
