/*
 * Lays out action buttons side by side in equal widths and wraps them when the row gets too
 * narrow. `ActionTiles` is only the wrapping row; each `ActionTile` sizes itself.
 */
import type { ReactNode, Ref } from 'react';
import { StyleSheet, Text, View, type ViewInstance } from 'react-native';
import { radius, spacing, useThemeColor } from '@/design';
import { PressScale } from '@/ui/primitives/PressScale';
import { kitText } from './kitText';

export function ActionTiles({ children }: { children: ReactNode }) {
  return <View style={styles.tiles}>{children}</View>;
}

type TileProps = {
  label: string;
  icon: ReactNode;
  onPress: () => void;
  disabled?: boolean;
  /**
   * Goes to the pressable itself, so the caller can focus or measure the tile.
   */
  ref?: Ref<ViewInstance>;
};

export function ActionTile({ label, icon, onPress, disabled = false, ref }: TileProps) {
  const palette = useThemeColor();
  return (
    <PressScale
      ref={ref}
      to={0.95}
      haptic
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={disabled}
      onPress={onPress}
      style={[styles.tile, { backgroundColor: palette.surface }, disabled && styles.disabled]}
    >
      {icon}
      <Text numberOfLines={2} style={[kitText.chip, styles.label, { color: palette.label }]}>
        {label}
      </Text>
    </PressScale>
  );
}

/**
 * The tiles share a row until one would be narrower than 108. With a gap of 8, three need 3 × 108
 * + 2 × 8 = 340; in less than that the third wraps and, as it grows too, fills its own row.
 */
const styles = StyleSheet.create({
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  tile: {
    flex: 1,
    // Three tiles fit «Кому: Анна» with its icon on one line; a longer name takes a second.
    minWidth: 108,
    minHeight: 48,
    paddingHorizontal: 6,
    borderRadius: radius.full,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
  },
  disabled: { opacity: 0.5 },
  label: { flexShrink: 1, lineHeight: 16 },
});
