/*
 * Draws the top row of a screen, with a back button, a centre that takes the remaining width, and
 * a slot on the right. The button can also be used without the row.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { radius, useThemeColor } from '@/design';
import { ChevronLeftIcon } from '@/design/icons';
import { PressScale } from '@/ui/primitives/PressScale';

type BackProps = { onPress: () => void; label?: string };

/**
 * The default label also applies when `EntryTop` passes on a missing `backLabel`.
 */
export function BackButton({ onPress, label = 'Назад' }: BackProps) {
  const { overSky, ink } = useThemeColor();
  return (
    <PressScale
      to={0.92}
      haptic
      accessibilityRole="button"
      accessibilityLabel={label}
      hitSlop={6}
      onPress={onPress}
      style={[styles.back, { backgroundColor: overSky }]}
    >
      <ChevronLeftIcon size={22} color={ink} />
    </PressScale>
  );
}

type Props = { onBack?: () => void; backLabel?: string; center?: ReactNode; right?: ReactNode };

/**
 * Without `onBack` an empty slot as wide as the button holds its place. The centre is in the
 * middle of the row only while the right slot isn't wider than 44.
 */
export function EntryTop({ onBack, backLabel, center, right }: Props) {
  return (
    <View style={styles.row}>
      {onBack ? <BackButton onPress={onBack} label={backLabel} /> : <View style={styles.slot} />}
      <View style={styles.center}>{center}</View>
      <View style={[styles.slot, styles.right]}>{right}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  back: {
    width: 44,
    height: 44,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  row: { minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 12 },
  slot: { minWidth: 44 },
  center: { flex: 1 },
  right: { alignItems: 'flex-end' },
});
