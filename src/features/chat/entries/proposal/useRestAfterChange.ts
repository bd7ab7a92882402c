import { useEffect, useState } from 'react';

/**
 * Whether `face` has changed less than `restMs` ago, when no finger should get through: the second
 * half of a double tap on «Добавить» would land on «Создать всё равно». Unlike `useOneTap` it
 * starts no timer in a row that merely scrolls into view.
 */
export function useRestAfterChange(face: string, restMs: number): boolean {
  const [settled, setSettled] = useState(face);

  useEffect(() => {
    if (settled === face) return;
    const timer = setTimeout(() => setSettled(face), restMs);
    return () => clearTimeout(timer);
  }, [settled, face, restMs]);

  return settled !== face;
}
