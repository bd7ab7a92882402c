import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type SharedValue, useAnimatedReaction } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { inOneLine, STORIES, TOLD, YEAR } from './captions';

/** The story's: its last caption rises. */
const YEAR_TOLD = 15.8;

const CHAPTERS = [...STORIES, YEAR];

type Props = {
  /** The story's time. */
  u: SharedValue<number>;
  shown: SharedValue<number>;
};

/** The film for those who can't see it: all of it at first, and then each thing as it happens. */
export function Told({ u, shown }: Props) {
  const [chapter, setChapter] = useState(-1);

  useAnimatedReaction(
    () => (u.get() >= YEAR_TOLD ? STORIES.length : shown.get()),
    (now, before) => {
      if (before !== null && now !== before) scheduleOnRN(setChapter, now);
    },
  );

  return (
    <View
      accessible
      accessibilityRole="header"
      accessibilityLabel={inOneLine(CHAPTERS[chapter] ?? TOLD)}
      accessibilityLiveRegion="polite"
      style={styles.told}
    />
  );
}

const styles = StyleSheet.create({
  told: { position: 'absolute', left: 0, right: 0, top: 0, height: 160 },
});
