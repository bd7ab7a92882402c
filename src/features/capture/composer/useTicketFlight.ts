import { useRef, useState } from 'react';
import { useWindowDimensions, type ViewInstance } from 'react-native';
import {
  Easing,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';
import { useMotionReduced } from '@/design';
import { tabSlotCenter } from '@/ui/barMetrics';

const FLIGHT = { duration: 420, easing: Easing.bezier(0.77, 0, 0.175, 1) };

const CLEARING = { duration: 220, easing: Easing.linear };

type Frame = { left: number; top: number; width: number; height: number };

/**
 * A saved ticket shrinks into the tab where its record is now. The field and the scrim fade first,
 * so that the tabs are visible when it lands.
 */
export function useTicketFlight(progress: SharedValue<number>) {
  const still = useMotionReduced();
  const window = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const ticket = useRef<ViewInstance>(null);
  const [start, setStart] = useState<Frame | null>(null);
  const way = useSharedValue({ dx: 0, dy: 0 });
  const flown = useSharedValue(0);

  const moving = useAnimatedStyle(() => {
    const part = flown.get();
    const { dx, dy } = way.get();
    return {
      opacity: interpolate(part, [0.65, 1], [1, 0], 'clamp'),
      transform: [{ translateX: dx * part }, { translateY: dy * part }, { scale: 1 - 0.82 * part }],
    };
  });

  const clearing = useAnimatedStyle(() => ({
    opacity: interpolate(flown.get(), [0, 0.1], [1, 0], 'clamp'),
  }));

  const fly = (slot: number, onLanded: () => void) => {
    if (still || !ticket.current) return onLanded();

    ticket.current.measure((left, top, width, height, pageX, pageY) => {
      const { x, y } = tabSlotCenter(slot, window.width, window.height, bottom);
      setStart({ left, top, width, height });
      way.set({ dx: x - (pageX + width / 2), dy: y - (pageY + height / 2) });
      progress.set(withTiming(0, CLEARING));
      flown.set(
        // Also called if the animation is interrupted.
        withTiming(1, FLIGHT, () => scheduleOnRN(onLanded)),
      );
    });
  };

  // Pinned where it took off: the closing keyboard would take the ticket down with it.
  const pinned = start && ({ position: 'absolute', ...start } as const);

  return { fly, flight: { ticket, flown, pinned, moving, clearing } };
}

export type Flight = ReturnType<typeof useTicketFlight>['flight'];
