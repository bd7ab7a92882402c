import { useEffect, useState } from 'react';

/** Follows the value, but freezes it for a while after each `hold`. */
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
