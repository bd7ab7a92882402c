/*
 * Holds the text styles that the kit's components share. They carry no colour: each component adds
 * its own from the palette, since a static style can't follow the theme.
 */
import { StyleSheet } from 'react-native';
import { fontFamily } from '@/design';

export const kitText = StyleSheet.create({
  rowLabel: { fontSize: 15, lineHeight: 20, fontFamily: fontFamily.text },
  rowHint: { fontSize: 13, lineHeight: 17, fontFamily: fontFamily.text },
  rowValue: { fontSize: 15, lineHeight: 20, fontFamily: fontFamily.textSemi, textAlign: 'right' },
  chip: { fontSize: 13, lineHeight: 18, fontFamily: fontFamily.textBold },
  titleInput: {
    fontSize: 22,
    lineHeight: 28,
    letterSpacing: -0.4,
    padding: 0,
    fontFamily: fontFamily.displaySemi,
  },
  input: { fontSize: 17, fontFamily: fontFamily.text },
});
