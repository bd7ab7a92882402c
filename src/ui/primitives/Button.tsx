/*
 * Draws the app's standard button on top of `PressScale`. `lookOf` turns the variant into a
 * background and one matching color, which the label and the spinner share. Loading and disabled
 * both make the button idle: it is dimmed and can't be pressed, but only loading replaces the
 * title with a spinner. Given `checked`, the same button acts as one answer in a group of radio
 * buttons.
 */
import {
  ActivityIndicator,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { fontFamily, type Palette, radius, spacing, useThemeColor } from '@/design';
import { typeset } from '@/ui/typeset';
import { PressScale } from './PressScale';
import { asRadio } from './Radio';
import { ThemedText } from './ThemedText';

type Props = {
  title: string;
  onPress?: () => void;
  variant?: 'primary' | 'soft' | 'danger';
  disabled?: boolean;
  /** Shows a spinner and disables the button. */
  loading?: boolean;
  large?: boolean;
  /** For one of several answers: whether it is the current one. */
  checked?: boolean;
  /**
   * Applied last, so it overrides the variant, the size and the idle look.
   */
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
};

export function Button({
  title,
  onPress,
  variant = 'primary',
  disabled = false,
  loading = false,
  large = false,
  checked,
  style,
  textStyle,
}: Props) {
  // Only the color is taken apart here, because the spinner takes it as a prop and the label as a
  // style.
  const { look, color } = lookOf(variant, useThemeColor());
  // Also withholds `onPress` from `asRadio`, so an idle answer gets no handler that way either.
  // `checked` is compared with undefined there, since false still means a radio button, just not
  // the current one.
  const idle = disabled || loading;

  return (
    <PressScale
      accessibilityRole="button"
      {...(checked !== undefined && asRadio(checked, !idle && onPress))}
      accessibilityLabel={title}
      aria-disabled={idle}
      aria-busy={loading}
      disabled={idle}
      onPress={onPress}
      style={[styles.button, large && styles.largeButton, look, idle && styles.idle, style]}
    >
      {loading ? (
        <ActivityIndicator color={color} />
      ) : (
        <ThemedText
          variant="bodyMedium"
          numberOfLines={2}
          style={[styles.label, large && styles.largeLabel, { color }, textStyle]}
        >
          {typeset(checked ? `✓ ${title}` : title)}
        </ThemedText>
      )}
    </PressScale>
  );
}

/**
 * `primary` and a missing variant share the default branch. Only `soft` has a border, and it takes
 * the normal label color instead of the contrasting one.
 */
function lookOf(variant: Props['variant'], palette: Palette): { look: ViewStyle; color: string } {
  switch (variant) {
    case 'soft':
      return {
        look: { backgroundColor: palette.surface, borderWidth: 1, borderColor: palette.chevron },
        color: palette.label,
      };
    case 'danger':
      return { look: { backgroundColor: palette.danger }, color: palette.labelContrast };
    default:
      return { look: { backgroundColor: palette.ink }, color: palette.labelContrast };
  }
}

/**
 * Heights are minimums, so a title that wraps to its second line can stretch the button.
 */
const styles = StyleSheet.create({
  /** Grows only when two lines of large system text need it. */
  button: {
    minHeight: 52,
    borderRadius: radius.full,
    paddingHorizontal: spacing.lg,
    paddingVertical: 5,
    alignItems: 'center',
    justifyContent: 'center',
  },
  largeButton: { minHeight: 58 },
  idle: { opacity: 0.5 },
  label: { fontFamily: fontFamily.textSemi, textAlign: 'center' },
  largeLabel: { fontSize: 17, lineHeight: 22 },
});
