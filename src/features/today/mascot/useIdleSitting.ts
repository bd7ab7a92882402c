import { useEffect, useEffectEvent, useState } from 'react';

const QUIET_MS = 30_000;
const SEATED_MS = 90_000;

/** Without a touch for a while, Тамиро sits down. Later he stands up again. */
export function useIdleSitting(isActive: boolean, lastTouch: number, onStand: () => void) {
  // He stays seated while he does other things in between.
  const [isSeated, setSeated] = useState(false);

  const turn = useEffectEvent(() => {
    setSeated(!isSeated);
    if (isSeated) onStand();
  });

  useEffect(() => {
    if (!isActive) return;
    const wait = isSeated ? SEATED_MS : Math.max(0, QUIET_MS - (Date.now() - lastTouch));
    const timer = setTimeout(turn, wait);
    return () => clearTimeout(timer);
  }, [isActive, isSeated, lastTouch]);

  return isActive && isSeated;
}
