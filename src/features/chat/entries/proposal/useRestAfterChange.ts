import { useEffect, useState } from 'react';
import { DOUBLE_TAP_MS } from '@/ui/useOneTap';

/**
 * A style that lets no finger through for a moment after `face` has changed: the second half of
 * a double tap on «Добавить» would land on «Создать всё равно». Unlike `useOneTap` it starts no
 * timer in a row that merely scrolls into view.
 */
export function useRestAfterChange(face: string) {
  const [settled, setSettled] = useState(face);

  useEffect(() => {
    if (settled === face) return;
    const timer = setTimeout(() => setSettled(face), DOUBLE_TAP_MS);
    return () => clearTimeout(timer);
  }, [settled, face]);

  return { pointerEvents: settled === face ? 'auto' : 'none' } as const;
}
