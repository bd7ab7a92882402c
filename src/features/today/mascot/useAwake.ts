import { useEffect, useState } from 'react';

const AWAKE_MS = 15_000;

/** If tapped at night, Тамиро stays awake for a while. */
export function useAwake() {
  const [wokenAt, setWokenAt] = useState<number | null>(null);

  useEffect(() => {
    if (wokenAt === null) return;
    const timer = setTimeout(() => setWokenAt(null), AWAKE_MS);
    return () => clearTimeout(timer);
  }, [wokenAt]);

  return [wokenAt !== null, () => setWokenAt(Date.now())] as const;
}
