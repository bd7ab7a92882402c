/*
 * Stacks a picture, a title, an optional hint and an optional button in a centred column, which
 * fades in on mounting. The caller's `children` take the picture's place before the mascot is
 * considered, and without either the column starts with the title.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import { spacing, useMotionReduced, useThemeColor } from '@/design';
import { Mascot } from '@/ui/mascot/Mascot';
import { Button } from '@/ui/primitives/Button';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { typesetSmall } from '@/ui/typeset';

/**
 * The keys double as the mascot's variants, so a new size needs a variant of the same name in
 * `Mascot`.
 */
const MASCOT_SIZES = { head: 104, full: 168 };

type Props = {
  title: string;
  hint?: string;
  /** A picture in place of the mascot. */
  children?: ReactNode;
  mascot?: keyof typeof MASCOT_SIZES;
  /** Together with `onAction`, adds a button. */
  actionLabel?: string;
  onAction?: () => void;
  style?: StyleProp<ViewStyle>;
};

/** Says kindly that there is nothing to show. */
export function EmptyState({ title, hint, children, mascot, actionLabel, onAction, style }: Props) {
  const palette = useThemeColor();
  // With reduced motion there is no entering animation, and the column is there at once.
  const still = useMotionReduced();

  // `??` falls back to the mascot only for null or undefined. An empty hint renders nothing, and
  // the button needs both its label and its handler: with one alone it is left out.
  return (
    <Animated.View
      entering={still ? undefined : FadeIn.duration(260)}
      style={[styles.state, style]}
    >
      {children ?? (mascot && <Mascot variant={mascot} size={MASCOT_SIZES[mascot]} float />)}
      <ThemedText variant="title" style={styles.centred}>
        {title}
      </ThemedText>
      {hint ? (
        <ThemedText
          variant="subhead"
          style={[styles.centred, styles.hint, { color: palette.accentText }]}
        >
          {typesetSmall(hint)}
        </ThemedText>
      ) : null}
      {actionLabel && onAction && (
        <Button variant="soft" title={actionLabel} onPress={onAction} style={styles.action} />
      )}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  state: { alignItems: 'center', gap: spacing.sm, padding: spacing.lg },
  centred: { textAlign: 'center' },
  hint: { maxWidth: 280 },
  action: { minWidth: 200, marginTop: 4 },
});
