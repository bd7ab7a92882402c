import { useEffect, useState } from 'react';

const THINK_MS = 10_000;

/** Whether he has only just begun to ask this. */
export function useFreshThought(key: string | undefined) {
  const [settled, settle] = useState<string>();

  useEffect(() => {
    if (key === undefined) return;
    const timer = setTimeout(() => settle(key), THINK_MS);
    return () => clearTimeout(timer);
  }, [key]);

  return key !== undefined && key !== settled;
}
