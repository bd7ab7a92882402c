/*
 * Draws a bordered card with a small label above whatever input it is given. It holds no focus or
 * error state: the caller passes both as flags. Focus runs through useLevel into the border
 * colour, while an error decides that colour directly and tints the label too.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, type ViewStyle } from 'react-native';
import Animated, { FadeInDown, interpolateColor, useAnimatedStyle } from 'react-native-reanimated';
import { fontFamily, radius, shadows, useMotionReduced, useThemeColor } from '@/design';
import { useLevel } from '@/ui/motion/useLevel';

export type FieldProps = {
  /** Hidden from screen readers, which read it from the input. */
  label: string;
  focused?: boolean;
  invalid?: boolean;
  /** If set, the frame fades in from below after this many milliseconds. */
  appearDelay?: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** A card with a label. Its border shows focus and errors. */
export function Field({
  label,
  focused = false,
  invalid = false,
  appearDelay,
  style,
  children,
}: FieldProps) {
  const { surface, separator, ink, danger, muted } = useThemeColor();
  const still = useMotionReduced();
  const focus = useLevel(focused, 180);
  // An error wins over focus: with invalid set, the border is danger whether the input is focused
  // or not. Otherwise level 0 gives separator, 1 gives ink, and 0.5 a mix of both.
  const borderStyle = useAnimatedStyle(() => ({
    borderColor: invalid ? danger : interpolateColor(focus.get(), [0, 1], [separator, ink]),
  }));

  // Only undefined turns the entrance off, so an appearDelay of 0 still fades in, without waiting.
  // Reduced motion turns it off for any delay.
  return (
    <Animated.View
      entering={
        appearDelay === undefined || still ? undefined : FadeInDown.delay(appearDelay).duration(250)
      }
      style={[styles.frame, { backgroundColor: surface }, borderStyle, style]}
    >
      <Text aria-hidden style={[styles.label, { color: invalid ? danger : muted }]}>
        {label}
      </Text>
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  frame: {
    minHeight: 64,
    justifyContent: 'center',
    gap: 2,
    paddingHorizontal: 18,
    paddingVertical: 10,
    borderWidth: 1.5,
    borderRadius: radius.card,
    borderCurve: 'continuous',
    ...shadows.card,
  },
  label: { fontSize: 12, lineHeight: 14, fontFamily: fontFamily.textSemi },
});
