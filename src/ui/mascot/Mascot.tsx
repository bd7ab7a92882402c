import { useEffect } from 'react';
import type { ImageStyle, StyleProp } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { useMotionReduced } from '@/design';
import full from '../../../assets/images/mascot-full.webp';
import head from '../../../assets/images/mascot-head.webp';

const PICTURES = { full, head };
const HALF_BOB = { duration: 1600, easing: Easing.inOut(Easing.sin) };
const BOB = 0.04;

type Props = {
  variant?: keyof typeof PICTURES;
  size?: number;
  /** Bobs gently up and down. */
  float?: boolean;
  style?: StyleProp<ImageStyle>;
};

/** Тамиро as a still picture. */
export function Mascot({ variant = 'head', size = 96, float = false, style }: Props) {
  const floats = !useMotionReduced() && float;
  const offset = useSharedValue(0);
  const floating = useAnimatedStyle(() => ({ transform: [{ translateY: offset.get() }] }));

  useEffect(() => {
    offset.set(0);
    if (!floats) return;
    const up = withTiming(-size * BOB, HALF_BOB);
    offset.set(withRepeat(withSequence(up, withTiming(0, HALF_BOB)), -1));
    return () => cancelAnimation(offset);
  }, [floats, size, offset]);

  return (
    <Animated.Image
      source={PICTURES[variant]}
      accessibilityLabel="Тамиро"
      resizeMode="contain"
      // Android would fade it in, and he would be missing for a moment.
      fadeDuration={0}
      style={[{ width: size, height: size }, floating, style]}
    />
  );
}
