import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { spacing } from '@/design';

/** Two tiles to a row; a last odd one takes the whole row. Each of them wears `tileShape.cell`. */
export function TileGrid({ children }: { children: ReactNode }) {
  return <View style={styles.grid}>{children}</View>;
}

export const tileShape = StyleSheet.create({
  cell: { flexBasis: '47%', flexGrow: 1, minWidth: 0, minHeight: 96 },
});

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});
