/*
 * Draws a padded, rounded box in the theme's surface colour around its children.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { radius, spacing, useThemeColor } from '@/design';

type Props = {
  /** Colour of the card's border. None by default. */
  accent?: string;
  children: ReactNode;
};

export function ChatCard({ accent, children }: Props) {
  const { surface } = useThemeColor();
  // Without an accent this is `false`, which React Native skips in a style array, so no border
  // takes up width.
  const border = accent !== undefined && { borderWidth: 1.5, borderColor: accent };
  return <View style={[styles.card, { backgroundColor: surface }, border]}>{children}</View>;
}

const styles = StyleSheet.create({
  card: { gap: 12, padding: spacing.md, borderRadius: radius.group, borderCurve: 'continuous' },
});
