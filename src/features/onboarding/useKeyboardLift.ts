import { useEffect } from 'react';
import { useSharedValue, withTiming } from 'react-native-reanimated';
import { calmTiming, useMotionReduced } from '@/design';
import { useKeyboardHeight } from '@/ui/keyboard';

/** How far the keyboard reaches into the stage, in its units. */
export function useKeyboardLift(scale: number) {
  const still = useMotionReduced();
  const height = useKeyboardHeight() / scale;
  const lift = useSharedValue(0);

  useEffect(() => {
    lift.set(still ? height : withTiming(height, calmTiming));
  }, [height, still, lift]);

  return lift;
}
