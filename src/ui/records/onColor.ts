import { StyleSheet, type TextStyle } from 'react-native';
import { holdsLargeWords, memberShade, radius } from '@/design';

// White words on members' colours. What they need to be read lies beneath them alone: the colours
// around them stay as bright as they are.

/** For small words, which stand where they would without it. `memberShade` knows its colour. */
export const smallWordsWash = (backgroundColor: string) => [styles.small, { backgroundColor }];

/** For large words, where one of the colours is too light for them. */
export function largeWordsWash(colors: readonly string[]): TextStyle | null {
  const light = colors.find((color) => !holdsLargeWords(color));
  if (!light) return null;
  const textShadowColor = colors.length > 1 ? 'rgba(0, 0, 0, 0.4)' : memberShade(light);
  return { textShadowColor, textShadowRadius: 5, textShadowOffset: { width: 0, height: 1 } };
}

const [ACROSS, DOWN] = [9, 4];

const styles = StyleSheet.create({
  small: {
    paddingHorizontal: ACROSS,
    marginHorizontal: -ACROSS,
    paddingVertical: DOWN,
    marginVertical: -DOWN,
    borderRadius: radius.md,
    overflow: 'hidden',
  },
});
