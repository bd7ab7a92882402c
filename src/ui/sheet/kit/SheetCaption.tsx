/*
 * Shows a centred line of small text that fades in, and passes an error to `useSpoken` so that it
 * is heard as well as seen.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { FadeIn, ReduceMotion } from 'react-native-reanimated';
import { motion, useThemeColor } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { useSpoken } from '@/ui/spoken/useSpoken';
import { typesetSmall } from '@/ui/typeset';

const fadeIn = FadeIn.duration(motion.duration.microMs).reduceMotion(ReduceMotion.Never);

/** The quiet line under a form; in red when something went wrong. */
export function SheetCaption({
  children,
  danger = false,
}: {
  children: ReactNode;
  danger?: boolean;
}) {
  const palette = useThemeColor();
  // Only a plain string can be spoken: an error made of elements is shown in red but gives null
  // here. The handlers are likewise spread only for an error.
  const heard = useSpoken(danger && typeof children === 'string' ? children : null, true);
  return (
    <Animated.View entering={fadeIn} {...(danger && heard)}>
      <ThemedText variant="subhead" style={[styles.text, danger && { color: palette.danger }]}>
        {typeof children === 'string' ? typesetSmall(children) : children}
      </ThemedText>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ text: { textAlign: 'center' } });
