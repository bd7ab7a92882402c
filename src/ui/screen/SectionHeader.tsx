/*
 * Draws the line above a section: the label, an optional counter right after it, and at the far
 * end `trailing` and then an optional text button. Only the label carries the header role and the
 * ref, so a screen reader that continues here lands on the heading and not on its counter. Nothing
 * is stored here: a press goes straight to the caller's `onPress`.
 */
import type { ReactNode, Ref } from 'react';
import { StyleSheet, Text, type TextInstance, View } from 'react-native';
import { fontFamily, spacing, text, useThemeColor } from '@/design';
import { PressScale } from '@/ui/primitives/PressScale';
import { TextWithNews } from '@/ui/spoken/TextWithNews';

/**
 * `accessibilityLabel` replaces the visible label for screen readers, for a word that says too
 * little without the heading beside it.
 */
type Action = { label: string; onPress: () => void; accessibilityLabel?: string };

type Props = {
  /** Shown unchanged: the caller writes it in capitals. */
  label: string;
  /**
   * Left out only when undefined, so a count of 0 is still drawn. A plain truth test would hand
   * React Native a bare 0 outside a `Text`, which it rejects.
   */
  counter?: string | number;
  tone?: 'muted' | 'danger';
  action?: Action;
  trailing?: ReactNode;
  /** The heading's ref, if a screen reader may continue there. */
  ref?: Ref<TextInstance>;
};

export function SectionHeader({ label, counter, tone = 'muted', action, trailing, ref }: Props) {
  const palette = useThemeColor();
  return (
    <View style={styles.header}>
      <View style={styles.labels}>
        <TextWithNews
          ref={ref}
          accessibilityRole="header"
          style={[
            text.eyebrow,
            styles.label,
            { color: tone === 'danger' ? palette.danger : palette.secondaryLabel },
          ]}
        >
          {label}
        </TextWithNews>
        {counter !== undefined && (
          <Text style={[text.eyebrow, { color: palette.tertiaryLabel }]}>{counter}</Text>
        )}
      </View>
      {trailing}
      {action && (
        <PressScale
          accessibilityRole="button"
          accessibilityLabel={action.accessibilityLabel ?? action.label}
          hitSlop={12}
          onPress={action.onPress}
          style={styles.action}
        >
          <Text style={[styles.actionLabel, { color: palette.accentText }]}>{action.label}</Text>
        </PressScale>
      )}
    </View>
  );
}

/**
 * `labels` takes the free width and `label` may shrink, so a long heading wraps instead of pushing
 * the counter and the button off the line. The button is at least 28 high, and its `hitSlop` of 12
 * above and below asks for a touch area of 52.
 */
const styles = StyleSheet.create({
  header: {
    minHeight: 28,
    paddingHorizontal: spacing.xs,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: spacing.sm,
  },
  labels: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  label: { flexShrink: 1 },
  action: { minHeight: 28, justifyContent: 'center' },
  actionLabel: { fontSize: 13, lineHeight: 18, fontFamily: fontFamily.textSemi },
});
