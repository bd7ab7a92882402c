import { StyleSheet, type TextStyle } from 'react-native';
import { holdsLargeWords, memberShade, radius } from '@/design';

// White words on members' colours. What they need to be read lies beneath them alone: the colours
// around them stay as bright as they are.

/**
 * For small words, which stand where they would without it: the colour around them deepens softly.
 * Large words beside or above them need a higher `zIndex`. `memberShade` knows its colour.
 */
export const smallWordsWash = (backgroundColor: string): TextStyle => ({
  ...styles.small,
  backgroundColor,
  boxShadow: `0 0 ${BLUR}px ${REACH}px ${backgroundColor}`,
});

/** For large words, where one of the colours is too light for them. */
export function largeWordsWash(colors: readonly string[]): TextStyle | null {
  const light = colors.find((color) => !holdsLargeWords(color));
  if (!light) return null;
  const textShadowColor = colors.length > 1 ? 'rgba(0, 0, 0, 0.4)' : memberShade(light);
  return { textShadowColor, textShadowRadius: 5, textShadowOffset: { width: 0, height: 1 } };
}

/** It begins to fade beyond the words, or their box would show. */
const [REACH, BLUR] = [16, 28];

const styles = StyleSheet.create({ small: { zIndex: -1, borderRadius: radius.md } });
