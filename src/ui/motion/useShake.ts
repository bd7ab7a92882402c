import {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { useMotionReduced } from '@/design';
import { useOnChange } from '@/ui/useOnChange';

/** Shakes the view each time `key` changes: pass the number of failed attempts. */
export function useShake(key = 0) {
  const still = useMotionReduced();
  const shift = useSharedValue(0);

  useOnChange(key, () => {
    if (key === 0 || still) return;
    const leg = (to: number, duration: number) => withTiming(to, { duration });
    shift.set(withSequence(leg(-8, 50), leg(8, 80), leg(-8, 80), leg(8, 80), leg(0, 50)));
  });

  return useAnimatedStyle(() => ({ transform: [{ translateX: shift.get() }] }));
}
