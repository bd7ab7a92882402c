/*
 * Draws one ring for both states, so a change between them keeps the element mounted and doesn't
 * replay its entrance. While busy, two of its four borders turn transparent and an endless
 * rotation runs; otherwise the ring is closed and rests at 0 degrees.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  FadeOut,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { calmPop, radius, useMotionReduced, useThemeColor } from '@/design';

const TURN = { duration: 1100, easing: Easing.linear };

/** A full ring while Тамиро waits for an answer, a rotating half while he works. */
export function AvatarRing({ isBusy }: { isBusy: boolean }) {
  const { accent } = useThemeColor();
  const still = useMotionReduced();
  const spin = useSharedValue(0);
  const turning = useAnimatedStyle(() => ({ transform: [{ rotate: `${spin.get() * 360}deg` }] }));

  useEffect(() => {
    if (!isBusy || still) return;
    // -1 repeats without end. Each turn starts over at 0, which looks the same as 360 degrees, so
    // no jump is visible.
    spin.set(withRepeat(withTiming(1, TURN), -1));
    return () => {
      cancelAnimation(spin);
      // Without the reset, a ring stopped at 0.6 would next time repeat just the stretch from 0.6
      // to 1.
      spin.set(0);
    };
  }, [isBusy, still, spin]);

  // Doesn't depend on reduced motion: a busy ring that stands still is told apart by its missing
  // half.
  const half = isBusy ? 'transparent' : accent;
  return (
    <Animated.View
      entering={still ? undefined : calmPop()}
      exiting={still ? undefined : FadeOut.duration(160)}
      style={styles.place}
    >
      <Animated.View
        style={[
          styles.ring,
          { borderColor: accent, borderTopColor: half, borderLeftColor: half },
          turning,
        ]}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', inset: -4, pointerEvents: 'none' },
  // Must be an exact circle, or it would wobble as it rotates.
  ring: { flex: 1, borderWidth: 2.5, borderRadius: radius.full },
});
