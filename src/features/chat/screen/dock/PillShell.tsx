/*
 * Draws the rounded frame around the input's content and changes its surface while a recording
 * runs. The children are rendered in both states, above the glass. The pulse multiplies two shared
 * values inside an animated style, so a change in loudness needs no React render.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { motion, radius, useMotionReduced, useThemeColor } from '@/design';
import { useFades } from '@/ui/motion/useFades';
import { useLevel } from '@/ui/motion/useLevel';
import { GlassSurface } from '@/ui/primitives/GlassSurface';

/**
 * The largest growth for a level of 1: a scale of 1.012, which makes the 56-point pill about 0.7
 * points taller.
 */
const BREATH = 0.012;

type Props = { isRecording: boolean; level: SharedValue<number>; children: ReactNode };

/** Opaque for typing. During a recording it is glass that pulses with the voice. */
export function PillShell({ isRecording, level, children }: Props) {
  const palette = useThemeColor();
  const still = useMotionReduced();
  const fades = useFades(motion.duration.microMs, motion.duration.closeMs);
  // Fades the pulse in and out instead of cutting it off. With reduced motion it is never switched
  // on, and at 0 the scale is exactly 1 whatever the level.
  const live = useLevel(isRecording && !still, 300);
  const breathing = useAnimatedStyle(() => ({
    transform: [{ scale: 1 + live.get() * level.get() * BREATH }],
  }));
  const paper = { backgroundColor: palette.surface, borderColor: palette.separator };

  return (
    <Animated.View style={[styles.pill, !isRecording && paper, breathing]}>
      {isRecording && (
        <Animated.View {...fades} pointerEvents="none" style={StyleSheet.absoluteFill}>
          <GlassSurface
            fill={palette.glassFill}
            stroke={palette.glassStroke}
            radius={radius.full}
          />
        </Animated.View>
      )}
      {children}
    </Animated.View>
  );
}

/**
 * The border keeps its width and is merely transparent during a recording, so the content doesn't
 * shift when `paper` colours it.
 */
const styles = StyleSheet.create({
  pill: {
    height: 56,
    borderRadius: radius.full,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: 'transparent',
    overflow: 'hidden',
  },
});
