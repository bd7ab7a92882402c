import {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

const leg = (to: number, duration: number) =>
  withTiming(to, { duration, easing: Easing.out(Easing.quad), reduceMotion: ReduceMotion.Never });

/** Grows for a moment. With reduced motion, too: there it is the only sign of a new star. */
export function usePop() {
  const scale = useSharedValue(1);
  const style = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  const pop = () => scale.set(withSequence(ReduceMotion.Never, leg(1.16, 120), leg(1, 220)));
  return { style, pop };
}
