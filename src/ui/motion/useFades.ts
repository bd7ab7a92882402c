import { FadeIn, FadeOut } from 'react-native-reanimated';
import { useMotionReduced } from '@/design';

/** For an `Animated.View` that takes turns with another one. */
export function useFades(inMs: number, outMs: number) {
  const still = useMotionReduced();
  return still ? {} : { entering: FadeIn.duration(inMs), exiting: FadeOut.duration(outMs) };
}
