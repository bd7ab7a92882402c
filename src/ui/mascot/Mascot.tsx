import { useEffect } from 'react';
import { Image, type ImageProps, type ImageStyle, type StyleProp } from 'react-native';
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
export function Mascot({ variant = 'head', size = 96, float, style }: Props) {
  const picture = {
    source: PICTURES[variant],
    accessibilityLabel: 'Тамиро',
    resizeMode: 'contain',
    // Android would fade the picture in, and he would be missing for a moment.
    fadeDuration: 0,
    style: [{ width: size, height: size }, style],
  } satisfies ImageProps;

  // Hundreds of heads scroll by in a conversation. Without `float` they are plain images.
  if (float === undefined) return <Image {...picture} />;
  return <Floating picture={picture} size={size} float={float} />;
}

function Floating({ picture, size, float }: { picture: ImageProps; size: number; float: boolean }) {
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

  return <Animated.Image {...picture} style={[picture.style, floating]} />;
}
