import { useEffect, useEffectEvent, useState } from 'react';

const QUIET_MS = 30_000;
const SEATED_MS = 90_000;

/** Left alone he sits down, and after a while gets up again. */
export function useIdleSitting(isActive: boolean, lastTouch: number, onStand: () => void) {
  // He stays seated through whatever else he does meanwhile.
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
