import { useEffect, useState } from 'react';
import type { Sight } from './sight';

const KEPT = 6;

/**
 * The open entries that were visible last. They stay mounted wherever the list is scrolled, so that
 * the member's input in them isn't lost.
 */
export function useKeptOpen({ visible }: Sight, openIds: readonly string[]) {
  const [kept, setKept] = useState<string[]>([]);

  useEffect(() => {
    const keep = () => {
      const seen = openIds.filter((id) => visible.get()?.has(id));
      setKept((before) => {
        if (seen.every((id) => before.includes(id))) return before;
        const others = before.filter((id) => openIds.includes(id) && !seen.includes(id));
        return [...others.slice(-KEPT), ...seen];
      });
    };
    keep();
    return visible.subscribe(keep);
  }, [visible, openIds]);

  return kept;
}
