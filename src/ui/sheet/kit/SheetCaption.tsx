import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { FadeIn, ReduceMotion } from 'react-native-reanimated';
import { motion, useThemeColor } from '@/design';
import { ThemedText } from '@/ui/primitives/ThemedText';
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
  return (
    <Animated.View
      entering={fadeIn}
      role={danger ? 'alert' : undefined}
      aria-live={danger ? 'polite' : undefined}
    >
      <ThemedText variant="subhead" style={[styles.text, danger && { color: palette.danger }]}>
        {typeof children === 'string' ? typesetSmall(children) : children}
      </ThemedText>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ text: { textAlign: 'center' } });
