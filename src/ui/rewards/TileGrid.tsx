import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacing } from '@/design';

/** Two tiles in a row; a last odd one fills it. Every tile needs the style `tileShape.cell`. */
export function TileGrid({ children }: { children: ReactNode }) {
  return <View style={styles.grid}>{children}</View>;
}

export const tileShape = StyleSheet.create({
  cell: { flexBasis: '47%', flexGrow: 1, minWidth: 0, minHeight: 96 },
});

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});
