import { useEffect, useEffectEvent, useRef } from 'react';
import type { ChatEntry } from '@/contracts/chat/entries';
import { acceptedCards, celebrationStep } from '../model/celebration';

/** Calls `celebrate` when a card has just been accepted. `entries` is null until loaded. */
export function useCelebration(entries: readonly ChatEntry[] | null, celebrate: () => void) {
  const count = entries && acceptedCards(entries);
  const oldest = entries?.[0]?.id;
  const last = useRef<{ seen: number | null; oldest?: string }>({ seen: null });
  const onRise = useEffectEvent(celebrate);

  useEffect(() => {
    // An older page adds cards that were accepted long ago.
    const hasOlderPage = last.current.oldest !== undefined && last.current.oldest !== oldest;
    const { seen, fire } = celebrationStep(hasOlderPage ? null : last.current.seen, count);
    last.current = { seen, oldest };
    if (fire) onRise();
  }, [count, oldest]);
}
