import { type RefObject, useEffect, useRef } from 'react';
import { useMotionReduced } from '@/design';
import type { LongListRef } from '@/ui/lists/LongList';
import type { Sight } from './sight';

const RETRIES = 3;
const RETRY_MS = 250;

/** Scrolls to an entry. The way to a far one is guessed, so it may take another try or two. */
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
      // A glide towards a row whose height is still a guess leaves the list out of true.
      const isLaidOut = index >= state.startBuffered && index <= state.endBuffered;
      // One that is taller than the screen is read from its top.
      const isTall = isLaidOut && state.sizeAtIndex(index) > state.scrollLength;
      const viewPosition = isTall ? 0 : 0.6;
      await list.current?.scrollToKey({ key, viewPosition, animated: isLaidOut && !still });
      await new Promise((resolve) => setTimeout(resolve, RETRY_MS));
      if (isLaidOut && visible.get()?.has(key)) return;
    }
  };

  return { reveal, giveUp };
}
