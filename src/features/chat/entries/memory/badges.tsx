/*
 * Draws the round badge at the head of a memory card: a swaying pencil during the writing, then a
 * check mark. The motion lives in shared values, which effects start on mount and animated styles
 * turn into transforms. LandingStamp wraps the same Stamp that is shown without motion, so both
 * end up looking alike.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { calmEasing, calmTiming, radius, useThemeColor } from '@/design';
import { CheckIcon, PencilIcon } from '@/design/icons';

export function WritingPen() {
  const { track, label } = useThemeColor();
  const side = useSharedValue(-1);
  // side runs from -1 to 1, which moves the pencil by 2 and tilts it by 6 degrees either way.
  const sway = useAnimatedStyle(() => ({
    transform: [{ translateX: 2 * side.get() }, { rotate: `${6 * side.get()}deg` }],
  }));

  useEffect(() => {
    // Repeats without end and reverses each time, so one sway there and back takes 320 ms. Nothing
    // else would stop it, hence the cancel on unmount.
    const stroke = withTiming(1, { duration: 160, easing: Easing.inOut(Easing.quad) });
    side.set(withRepeat(stroke, -1, true));
    return () => cancelAnimation(side);
  }, [side]);

  return (
    <View style={[styles.badge, { backgroundColor: track }]}>
      <Animated.View style={sway}>
        <PencilIcon size={20} color={label} />
      </Animated.View>
    </View>
  );
}

/** Old stamps don't use an animated component, because a history may have hundreds of them. */
export function MemoryStamp({ lands }: { lands: boolean }) {
  return lands ? <LandingStamp /> : <Stamp />;
}

function Stamp() {
  const { accent, accentSoft, accentText } = useThemeColor();
  return (
    <View style={[styles.badge, styles.rim, { backgroundColor: accentSoft, borderColor: accent }]}>
      <CheckIcon size={20} color={accentText} />
    </View>
  );
}

function LandingStamp() {
  const { accent } = useThemeColor();
  const landed = useSharedValue(0);
  const spread = useSharedValue(0);
  // The stamp shrinks and straightens as it lands. Halfway, at 0.5, its opacity is 0.8, its scale
  // 1.35 and its tilt -9 degrees. At 1 it matches the plain Stamp.
  const landing = useAnimatedStyle(() => ({
    opacity: Math.min(1, 1.6 * landed.get()),
    transform: [{ scale: 1.7 - 0.7 * landed.get() }, { rotate: `${-18 * (1 - landed.get())}deg` }],
  }));
  // At 0 the formula would give an opacity of 0.7, so the ring is hidden explicitly during the
  // delay of 90 ms. It then grows to 1.9 times its size while fading to 0.
  const ripple = useAnimatedStyle(() => ({
    opacity: spread.get() === 0 ? 0 : 0.7 * (1 - spread.get()),
    transform: [{ scale: 1 + 0.9 * spread.get() }],
  }));

  useEffect(() => {
    landed.set(withTiming(1, calmTiming));
    spread.set(withDelay(90, withTiming(1, { duration: 620, easing: calmEasing })));
  }, [landed, spread]);

  // The ring is positioned absolutely, so it takes no room, and it comes first in order to lie
  // under the stamp.
  return (
    <View>
      <Animated.View style={[styles.badge, styles.ring, { borderColor: accent }, ripple]} />
      <Animated.View style={landing}>
        <Stamp />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    width: 40,
    height: 40,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  rim: { borderWidth: 2.5 },
  ring: { position: 'absolute', borderWidth: 2, pointerEvents: 'none' },
});
