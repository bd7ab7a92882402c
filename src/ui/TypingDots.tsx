import { useEffect } from 'react';
import { View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { useMotionReduced } from '@/design';

type Props = { color: string; size?: number };

/** Somebody is thinking. What about, the view around the dots says. */
export function TypingDots({ color, size = 6 }: Props) {
  return (
    <View
      style={{ height: size * 2, flexDirection: 'row', alignItems: 'center', gap: size - 2 }}
      pointerEvents="none"
    >
      <Dot color={color} size={size} startsAfter={0} />
      <Dot color={color} size={size} startsAfter={140} />
      <Dot color={color} size={size} startsAfter={280} />
    </View>
  );
}

const UP = { duration: 320, easing: Easing.out(Easing.quad) };
const DOWN = { duration: 320, easing: Easing.in(Easing.quad) };
const REST_MS = 260;

function Dot({ color, size, startsAfter }: Required<Props> & { startsAfter: number }) {
  const lift = useSharedValue(0);
  const still = useMotionReduced();

  useEffect(() => {
    if (still) return;
    const hop = withSequence(
      withTiming(1, UP),
      withTiming(0, DOWN),
      withDelay(REST_MS, withTiming(0, { duration: 0 })),
    );
    // The delay stands outside the loop: once staggered, the dots stay so.
    lift.set(withDelay(startsAfter, withRepeat(hop, -1)));
    return () => {
      cancelAnimation(lift);
      lift.set(0);
    };
  }, [still, startsAfter, lift]);

  const lifted = useAnimatedStyle(() => ({
    opacity: 0.35 + 0.65 * lift.get(),
    transform: [{ translateY: -lift.get() * (size - 2) }],
  }));

  return (
    <Animated.View
      style={[
        { width: size, height: size, borderRadius: size / 2, backgroundColor: color },
        lifted,
      ]}
    />
  );
}
