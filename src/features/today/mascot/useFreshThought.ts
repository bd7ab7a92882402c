import { useEffect, useState } from 'react';

const THINK_MS = 10_000;

/** Whether Тамиро has only just started to ask this question. */
export function useFreshThought(key: string | undefined) {
  const [settled, settle] = useState<string>();

  useEffect(() => {
    if (key === undefined) return;
    const timer = setTimeout(() => settle(key), THINK_MS);
    return () => clearTimeout(timer);
  }, [key]);

  return key !== undefined && key !== settled;
}
