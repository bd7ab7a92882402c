/*
 * Lays out one form row: a fixed-size icon box, then content that takes the remaining width and
 * may grow taller than the row's minimum.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { formStyles } from './formStyles';

/**
 * Used for both the row's minimum height and the icon box, so an icon aligned to the top still
 * sits centred within the first 54 units.
 */
const ROW_HEIGHT = 54;

type Props = {
  icon: ReactNode;
  /** "top" keeps the icon beside the first line of a text that grows. */
  align?: 'center' | 'top';
  children: ReactNode;
};

export function DetailRow({ icon, align = 'center', children }: Props) {
  return (
    <View style={styles.row}>
      <View style={[styles.icon, align === 'top' && styles.top]}>{icon}</View>
      <View style={formStyles.fill}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: ROW_HEIGHT, flexDirection: 'row', alignItems: 'center', gap: 12 },
  icon: { width: 20, height: ROW_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  top: { alignSelf: 'flex-start' },
});
