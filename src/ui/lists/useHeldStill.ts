import { useEffect, useState } from 'react';

/** Follows the value, except that after each `hold` it stays as it is for a while. */
export function useHeldStill<Value>(value: Value, holdMs: number) {
  const [held, setHeld] = useState<{ value: Value } | null>(null);

  useEffect(() => {
    if (!held) return;
    const timer = setTimeout(() => setHeld(null), holdMs);
    return () => clearTimeout(timer);
  }, [held, holdMs]);

  const shown = held ? held.value : value;
  return [shown, () => setHeld({ value: shown })] as const;
}
