/*
 * Three dots hop one after another in an endless wave. `TypingDots` lays them out and gives each a
 * different start delay, and each `Dot` then runs its own loop on a shared value from 0, at rest,
 * to 1, at the top, which drives both its opacity and its height.
 */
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

/** Shows that something is in progress; the surrounding view says what. */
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
/**
 * One round takes 320 + 320 + 260 = 900 ms, so the last dot, 280 ms behind the first, is still on
 * its way up when the first comes down.
 */
const REST_MS = 260;

function Dot({ color, size, startsAfter }: Required<Props> & { startsAfter: number }) {
  const lift = useSharedValue(0);
  const still = useMotionReduced();

  useEffect(() => {
    // With reduced motion `lift` stays at 0, which leaves three dim dots in a row.
    if (still) return;
    const hop = withSequence(
      withTiming(1, UP),
      withTiming(0, DOWN),
      withDelay(REST_MS, withTiming(0, { duration: 0 })),
    );
    // The delay is outside the loop: it staggers the dots once, and they stay so.
    lift.set(withDelay(startsAfter, withRepeat(hop, -1)));
    // The loop has no end of its own. It also stops here when reduced motion is switched on
    // midway, and the reset keeps a dot from freezing in the air.
    return () => {
      cancelAnimation(lift);
      lift.set(0);
    };
  }, [still, startsAfter, lift]);

  // At size 6 a dot rises 4 points while its opacity goes from 0.35 to 1.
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
