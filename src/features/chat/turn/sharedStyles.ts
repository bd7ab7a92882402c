/*
 * Holds styles for the parts that entries have in common, such as error text and the row of a
 * decided entry. Colours are left out, because they come from the theme while rendering.
 */
import { StyleSheet } from 'react-native';
import { fontFamily, radius } from '@/design';

/**
 * The dot is a circle because its radius is half its side, so they must change together.
 */
export const sharedStyles = StyleSheet.create({
  flex: { flex: 1, minWidth: 0 },
  error: { fontSize: 13, lineHeight: 18, fontFamily: fontFamily.textMedium },
  resolvedLine: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    maxWidth: '100%',
    gap: 10,
    paddingVertical: 10,
    paddingHorizontal: 14,
    borderRadius: radius.card,
    borderCurve: 'continuous',
  },
  resolvedDot: {
    width: 24,
    height: 24,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
  },
  resolvedText: { flexShrink: 1, fontSize: 13, lineHeight: 18, fontFamily: fontFamily.textSemi },
  chipWrap: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
});
