/*
 * Draws the rounded chip, and the text inside it, that the card's short facts share.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type ViewProps } from 'react-native';
import { fontFamily, useThemeColor } from '@/design';
import { heardAs } from '@/ui/spoken/heardAs';

/**
 * The order of the props matters: what `heardAs` returns overrides the caller's props, while the
 * caller's `style` comes last and overrides the chip's own.
 */
export function InfoChip({ color, style, ...rest }: ViewProps & { color?: string }) {
  const { overSky } = useThemeColor();
  return (
    <View
      {...rest}
      {...heardAs(rest.accessibilityLabel)}
      style={[styles.chip, { backgroundColor: color ?? overSky }, style]}
    />
  );
}

type TextProps = { children: ReactNode; color?: string; numberOfLines?: number };

export function InfoChipText({ color, ...rest }: TextProps) {
  const { label } = useThemeColor();
  return <Text {...rest} style={[styles.text, { color: color ?? label }]} />;
}

/**
 * A radius of 16 is half the minimum height, which makes the ends of a one-line chip round.
 */
const styles = StyleSheet.create({
  chip: {
    minHeight: 32,
    maxWidth: '100%',
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderRadius: 16,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
  },
  text: { flexShrink: 1, fontSize: 13, lineHeight: 18, fontFamily: fontFamily.textBold },
});
