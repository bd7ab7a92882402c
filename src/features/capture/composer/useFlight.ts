/*
 * Moves a view to the centre of a tab while it shrinks and fades. `ticket` and `flightStyle`
 * belong on the same view; `fly` measures it, pins it and runs one shared value from 0 to 1.
 * `onLanded` follows at the end, or at once if nothing can move.
 */
import { useRef, useState } from 'react';
import { useWindowDimensions, type ViewInstance } from 'react-native';
import {
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';
import { useMotionReduced } from '@/design';
import { tabSlotCenter } from '@/ui/barMetrics';

const FLIGHT = { duration: 420, easing: Easing.bezier(0.77, 0, 0.175, 1) };

/**
 * Relative to the parent, as absolute positioning needs. Page coordinates serve only for the
 * distance.
 */
type Frame = { left: number; top: number; width: number; height: number };

/** A filed ticket shrinks into the tab in which it now lives. */
export function useFlight() {
  const still = useMotionReduced();
  const window = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const ticket = useRef<ViewInstance>(null);
  const [start, setStart] = useState<Frame | null>(null);
  const way = useSharedValue({ dx: 0, dy: 0 });
  const flight = useSharedValue(0);

  // Halfway, at 0.5, the view is still opaque and its scale is 0.59. It fades from 0.65 on and
  // ends at a scale of 0.18.
  const moving = useAnimatedStyle(() => {
    const flown = flight.get();
    const { dx, dy } = way.get();
    return {
      opacity: interpolate(flown, [0.65, 1], [1, 0], 'clamp'),
      transform: [
        { translateX: dx * flown },
        { translateY: dy * flown },
        { scale: 1 - 0.82 * flown },
      ],
    };
  });

  const fly = (slot: number, onLanded: () => void) => {
    if (still || !ticket.current) return onLanded();

    // Measured from centre to centre, because scaling keeps the centre in place. With `pageX` 20
    // and a width of 300 the centre is 170, so a tab at 100 gives a `dx` of -70.
    ticket.current.measure((left, top, width, height, pageX, pageY) => {
      const { x, y } = tabSlotCenter(slot, window.width, window.height, bottom);
      setStart({ left, top, width, height });
      way.set({ dx: x - (pageX + width / 2), dy: y - (pageY + height / 2) });
      flight.set(
        withTiming(1, FLIGHT, (finished) => {
          // This callback runs on the UI thread, so `onLanded` has to be scheduled on the JS
          // thread. An interrupted flight doesn't call it.
          if (finished) scheduleOnRN(onLanded);
        }),
      );
    });
  };

  // Pinned where it took off: the keyboard goes meanwhile, and would take the ticket down with it.
  const pinned = start && ({ position: 'absolute', ...start } as const);

  return { ticket, fly, flightStyle: [pinned, moving] };
}
