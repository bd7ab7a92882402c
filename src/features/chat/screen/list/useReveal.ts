import { type RefObject, useEffect, useRef } from 'react';
import { useMotionReduced } from '@/design';
import type { LongListRef } from '@/ui/lists/LongList';
import type { Sight } from './sight';

const RETRIES = 3;
const RETRY_MS = 250;

/** Scrolls to an entry. A distant one's position is an estimate, so this may take several tries. */
export function useReveal(list: RefObject<LongListRef | null>, { visible }: Sight) {
  const still = useMotionReduced();
  const trip = useRef<object | null>(null);

  const giveUp = () => {
    trip.current = null;
  };
  useEffect(
    () => () => {
      trip.current = null;
    },
    [],
  );

  const reveal = async (key: string) => {
    const thisTrip = {};
    trip.current = thisTrip;
    for (let tries = 0; tries <= RETRIES && trip.current === thisTrip; tries += 1) {
      const state = list.current?.getState();
      const index = state?.indexByKey(key);
      if (!state || index === undefined) return;
      // An animated scroll to a row with an estimated height leaves the list misaligned.
      const isLaidOut = index >= state.startBuffered && index <= state.endBuffered;
      // A row taller than the screen is shown from its top.
      const isTall = isLaidOut && state.sizeAtIndex(index) > state.scrollLength;
      const viewPosition = isTall ? 0 : 0.6;
      await list.current?.scrollToKey({ key, viewPosition, animated: isLaidOut && !still });
      await new Promise((resolve) => setTimeout(resolve, RETRY_MS));
      if (isLaidOut && visible.get()?.has(key)) return;
    }
  };

  return { reveal, giveUp };
}
