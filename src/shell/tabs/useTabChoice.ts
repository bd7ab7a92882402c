import { useEffect, useRef } from 'react';
import { awaitPage } from '@/ui/spoken/pageStart';
import { selectTab } from './tabs';

/**
 * Opens a tab from the bar, where the screen reader then stays. When anything else opens a tab, the
 * reader moves to its heading.
 */
export function useTabChoice(selected: number) {
  const chosen = useRef(selected);

  useEffect(() => {
    if (selected === chosen.current) return;
    chosen.current = selected;
    awaitPage();
  }, [selected]);

  return (slot: number) => {
    chosen.current = slot;
    selectTab(slot);
  };
}
