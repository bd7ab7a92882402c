import { StyleSheet } from 'react-native';
import { fontFamily, radius } from '@/design';

export const formStyles = StyleSheet.create({
  /** The text of chips and tiles. */
  strong: { fontSize: 13, lineHeight: 18, fontFamily: fontFamily.textBold },
  /** The rounded background of one or several rows. */
  block: { paddingHorizontal: 14, borderRadius: radius.lg, borderCurve: 'continuous' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  fill: { flex: 1, minWidth: 0 },
});
