/*
 * Draws a small dot whose opacity tells whether recording is active: pulsing or fully lit when it
 * is, dim when not.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { useMotionReduced, useThemeColor } from '@/design';

const DIM = 0.25;

/** Blinks while the microphone is recording. */
export function RecDot({ active }: { active: boolean }) {
  const { danger } = useThemeColor();
  const still = useMotionReduced();
  const opacity = useSharedValue(active ? 1 : DIM);
  const blinking = useAnimatedStyle(() => ({ opacity: opacity.get() }));

  useEffect(() => {
    // Set before the early return, so that reduced motion still gets a steady full or dim dot.
    opacity.set(active ? 1 : DIM);
    if (!active || still) return;
    // Repeats without end and in reverse: 700 ms down and 700 ms up. The clean-up must stop it.
    opacity.set(withRepeat(withTiming(DIM, { duration: 700 }), -1, true));
    return () => cancelAnimation(opacity);
  }, [active, still, opacity]);

  return <Animated.View style={[styles.dot, { backgroundColor: danger }, blinking]} />;
}

const styles = StyleSheet.create({ dot: { width: 8, height: 8, borderRadius: 4 } });
