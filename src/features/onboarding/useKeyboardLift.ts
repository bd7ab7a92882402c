import { useEffect } from 'react';
import { useSharedValue, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { calmTiming, useMotionReduced } from '@/design';
import { useKeyboardHeight } from '@/ui/keyboard';

/** How far the keyboard covers the stage, in stage units. */
export function useKeyboardLift(scale: number) {
  const still = useMotionReduced();
  const { bottom } = useSafeAreaInsets();
  const keyboard = useKeyboardHeight();
  // Android's keyboard height excludes the navigation bar, but the stage extends under it.
  const height = keyboard > 0 ? (keyboard + bottom) / scale : 0;
  const lift = useSharedValue(0);

  useEffect(() => {
    lift.set(still ? height : withTiming(height, calmTiming));
  }, [height, still, lift]);

  return lift;
}
