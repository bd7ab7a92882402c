import { StyleSheet } from 'react-native';
import { fontFamily, spacing } from '@/design';

/** Rows of the card's sections. They share these sizes, so that icons and texts are aligned. */
export const MARK_SIZE = 32;

export const ROW_LETTERS = { fontSize: 16, lineHeight: 22, fontFamily: fontFamily.textMedium };

export const rowStyles = StyleSheet.create({
  row: {
    minHeight: 56,
    paddingHorizontal: spacing.md,
    paddingVertical: 12,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
  },
  mark: { width: MARK_SIZE, alignItems: 'center', justifyContent: 'center' },
  text: { flex: 1, minWidth: 0, ...ROW_LETTERS },
});
