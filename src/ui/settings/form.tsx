/*
 * Parts that settings forms are built from: padding, a labelled field, two kinds of message and
 * the styles of the fields themselves. `StatusLine` and `NewsLine` share a text variant and the
 * red of `danger`; they differ in what screen readers do, since `NewsLine` goes through
 * `SpokenText`.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { fontFamily, spacing, useThemeColor } from '@/design';
import { noRing } from '@/ui/noRing';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { SpokenText } from '@/ui/spoken/SpokenText';
import { typesetSmall } from '@/ui/typeset';

/**
 * The caller's style comes last, so it can replace the padding and the gap.
 */
export function Pad({ children, style }: { children?: ReactNode; style?: StyleProp<ViewStyle> }) {
  return <View style={[styles.pad, style]}>{children}</View>;
}

/** Screen readers skip the visible label and read the field's own. */
export function InputRow({ label, children }: { label: string; children: ReactNode }) {
  // Nothing links this label to the field, so a field passed in without an accessibility label of
  // its own would have no name.
  const palette = useThemeColor();
  return (
    <View style={styles.inputRow}>
      <Text aria-hidden style={[styles.inputLabel, { color: palette.secondaryLabel }]}>
        {label}
      </Text>
      {children}
    </View>
  );
}

/**
 * `Words` sets what a line accepts: any node for `StatusLine`, only a string for `NewsLine`.
 */
type LineProps<Words> = { children: Words; danger?: boolean };

/** A status, or the reason why something isn't possible. */
export function StatusLine({ children, danger = false }: LineProps<ReactNode>) {
  // Only a single string is typeset. Text mixed with values, such as "Left: {count}" in JSX,
  // arrives as an array and is shown as it is.
  const palette = useThemeColor();
  return (
    <ThemedText variant="subhead" style={danger && { color: palette.danger }}>
      {typeof children === 'string' ? typesetSmall(children) : children}
    </ThemedText>
  );
}

/** The outcome of an action. Announced to screen readers at once. */
export function NewsLine({ children, danger = false }: LineProps<string>) {
  // `danger` does more than colour the text: it also makes the line an alert.
  const palette = useThemeColor();
  return (
    <SpokenText variant="subhead" isAlert={danger} style={danger && { color: palette.danger }}>
      {typesetSmall(children)}
    </SpokenText>
  );
}

/**
 * Shared with the callers, because they create the fields that `InputRow` only wraps. Neither
 * style sets a colour: that depends on the theme, which a static sheet can't know.
 */
export const inputStyles = StyleSheet.create({
  input: {
    fontSize: 17,
    fontFamily: fontFamily.textMedium,
    padding: 0,
    minHeight: 32,
    ...noRing,
  },
  confirm: {
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 8,
    paddingHorizontal: 10,
    paddingVertical: 6,
  },
});

const styles = StyleSheet.create({
  pad: { padding: spacing.md, gap: spacing.sm },
  inputRow: { paddingHorizontal: spacing.md, paddingVertical: 12, gap: 2 },
  inputLabel: { fontSize: 12, lineHeight: 14, fontFamily: fontFamily.textSemi },
});
