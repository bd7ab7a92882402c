import { useEffect, useState } from 'react';

const WALKS_MS = 8000;
const RESTS_MS = 25_000;

/** Before an appointment he walks on the spot, with rests. */
export function useHurryPacing(isActive: boolean) {
  const [isWalking, setWalking] = useState(true);

  useEffect(() => {
    if (!isActive) return;
    const timer = setTimeout(() => setWalking(!isWalking), isWalking ? WALKS_MS : RESTS_MS);
    return () => clearTimeout(timer);
  }, [isActive, isWalking]);

  // Without the timer he would walk for as long as there is no connection.
  return isActive && isWalking;
}
