/*
 * A glass button 48 high, with one line of text or the children in the middle. Its layers lie from
 * back to front: the scrim as the background of PressScale, the glass of GlassFace, then the
 * content.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { fontFamily, radius, useThemeColor } from '@/design';
import { GlassFace } from './GlassFace';
import { PressScale } from './PressScale';
import { ThemedText } from './ThemedText';

type Props = {
  /** Shown in place of the children. */
  label?: string;
  /**
   * Not filled in from `label`: without it, only the content can name the button.
   */
  accessibilityLabel?: string;
  onPress?: () => void;
  disabled?: boolean;
  /** As opaque as the tab bar, for busy backgrounds. */
  strong?: boolean;
  /**
   * Comes last, so it can replace the scrim or the height. A `transform` is lost from the first
   * touch on, when PressScale sets its own.
   */
  style?: StyleProp<ViewStyle>;
  /**
   * Ignored unless `label` is missing or empty.
   */
  children?: ReactNode;
};

export function GlassPill({
  label,
  accessibilityLabel,
  onPress,
  disabled,
  strong,
  style,
  children,
}: Props) {
  const { scrim } = useThemeColor();
  return (
    <PressScale
      to={0.95}
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      aria-disabled={disabled === true}
      disabled={disabled}
      onPress={onPress}
      // Glass alone is too thin for words over a photo.
      style={[styles.pill, { backgroundColor: scrim }, style]}
    >
      <GlassFace strong={strong}>
        {label ? (
          <ThemedText variant="bodyMedium" numberOfLines={1} style={styles.label}>
            {label}
          </ThemedText>
        ) : (
          children
        )}
      </GlassFace>
    </PressScale>
  );
}

const styles = StyleSheet.create({
  pill: { height: 48, borderRadius: radius.full, overflow: 'hidden' },
  label: { fontFamily: fontFamily.textSemi, textAlign: 'center' },
});
