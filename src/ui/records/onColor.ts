import { StyleSheet, type TextStyle } from 'react-native';
import { holdsLargeWords, memberShade, radius } from '@/design';

// White text on members' colours. Only the area behind the text is darkened for contrast: the
// colours around it stay as bright as they are.

/**
 * For small text: the colour around it darkens softly, and the text stays in its place. Large text
 * beside or above it needs a higher `zIndex`. The colour comes from `memberShade`.
 */
export const smallWordsWash = (backgroundColor: string): TextStyle => ({
  ...styles.small,
  backgroundColor,
  boxShadow: `0 0 ${BLUR}px ${REACH}px ${backgroundColor}`,
});

/** For large text, if one of the colours is too light for it. */
export function largeWordsWash(colors: readonly string[]): TextStyle | null {
  const light = colors.find((color) => !holdsLargeWords(color));
  if (!light) return null;
  const textShadowColor = colors.length > 1 ? 'rgba(0, 0, 0, 0.4)' : memberShade(light);
  return { textShadowColor, textShadowRadius: 5, textShadowOffset: { width: 0, height: 1 } };
}

/** The wash fades only beyond the text, otherwise its box would be visible. */
const [REACH, BLUR] = [16, 28];

const styles = StyleSheet.create({ small: { zIndex: -1, borderRadius: radius.md } });
