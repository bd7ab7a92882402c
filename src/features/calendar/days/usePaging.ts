import { useState } from 'react';
import { usePanGesture } from 'react-native-gesture-handler';
import { cancelAnimation, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { calmTiming, useMotionReduced } from '@/design';
import { dragSafe } from '@/ui/barMetrics';
import { useStableCallback } from '@/ui/useStableCallback';
import type { Direction } from '../model/steps';

/** Less than the swipe between tabs needs, so that this one wins on the calendar's days. */
const SIDEWAYS = 12;
const SCROLLING = 14;
const SWIPE_PX = 56;
const SWIPE_VELOCITY = 400;
/** If no page follows, the last one moves only a little with the finger. */
const GIVE = 1 / 5;

type Options = {
  width: number;
  canPrev: boolean;
  canNext: boolean;
  onStep: (direction: Direction) => void;
};

/**
 * Pages have numbered slots, and a swipe moves `position` along them. The day is selected after the
 * slide, so nothing re-renders during the animation. The new page keeps its slot and needn't jump.
 */
export function usePaging({ width, canPrev, canNext, onStep }: Options) {
  const still = useMotionReduced();
  const [slot, setSlot] = useState(0);
  const position = useSharedValue(0);
  const headingFor = useSharedValue(0);
  const grabbedAt = useSharedValue(0);
  const startX = useSharedValue(0);
  const farthest = useSharedValue(0);

  const arrive = useStableCallback((direction: Direction) => {
    if (!still) setSlot((from) => from + direction);
    onStep(direction);
  });

  const pan = usePanGesture({
    enabled: dragSafe,
    activeOffsetX: [-SIDEWAYS, SIDEWAYS],
    failOffsetY: [-SCROLLING, SCROLLING],
    // Keeps vertical scrolling in browsers. On the detector, it is lost when the gesture changes.
    // @ts-expect-error Gesture Handler 3.3 takes it here too, but its types leave it out.
    touchAction: 'pan-y',
    // `translationX` only counts from where the gesture was recognised, too late for a short swipe.
    onBegin: ({ absoluteX }) => startX.set(absoluteX),
    onActivate: () => {
      // If the finger catches a page during its slide, that page is the current one.
      cancelAnimation(position);
      grabbedAt.set(position.get());
      farthest.set(0);
    },
    onUpdate: ({ absoluteX, translationX }) => {
      farthest.set(Math.max(farthest.get(), Math.abs(absoluteX - startX.get())));
      if (still) return;
      const pulled = grabbedAt.get() - translationX / width - headingFor.get();
      const isOpen = pulled > 0 ? canNext : canPrev;
      position.set(headingFor.get() + Math.max(-1, Math.min(1, pulled)) * (isOpen ? 1 : GIVE));
    },
    onDeactivate: ({ absoluteX, velocityX, canceled }) => {
      const way = absoluteX - startX.get();
      const direction = way < 0 ? 1 : -1;
      const isSwipe = Math.abs(way) > SWIPE_PX || velocityX * Math.sign(way) > SWIPE_VELOCITY;
      // Not derived from the velocity, whose sign can be wrong once the finger has stopped.
      const isTakenBack = farthest.get() - Math.abs(way) > SWIPE_PX;
      const turns = isSwipe && !isTakenBack && !canceled && (direction > 0 ? canNext : canPrev);
      if (still) {
        if (turns) scheduleOnRN(arrive, direction);
        return;
      }
      if (turns) headingFor.set(headingFor.get() + direction);
      position.set(
        withTiming(headingFor.get(), calmTiming, () => {
          if (turns) scheduleOnRN(arrive, direction);
        }),
      );
    },
  });

  return { pan, slot, position };
}
