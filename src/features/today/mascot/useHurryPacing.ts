import { useEffect, useState } from 'react';

const WALKS_MS = 8000;
const RESTS_MS = 25_000;

/** Before an appointment Тамиро walks on the spot, with pauses. */
export function useHurryPacing(isActive: boolean) {
  const [isWalking, setWalking] = useState(true);

  useEffect(() => {
    if (!isActive) return;
    const timer = setTimeout(() => setWalking(!isWalking), isWalking ? WALKS_MS : RESTS_MS);
    return () => clearTimeout(timer);
  }, [isActive, isWalking]);

  // Without a connection this is inactive and has no timer, so he would never stop walking.
  return isActive && isWalking;
}
