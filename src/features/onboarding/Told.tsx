/*
 * Keeps one accessible header at the top of the stage, whose label follows the scene and the story
 * shown. The story number crosses from the UI thread into state, and the words are then chosen
 * from it on render.
 */
import { useState } from 'react';
import { StyleSheet, View, type ViewInstance } from 'react-native';
import { type SharedValue, useAnimatedReaction } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useReadFirst } from '@/ui/spoken/useReadFirst';
import { useSpoken } from '@/ui/spoken/useSpoken';
import { IN_WORDS } from './inWords';
import { Scene } from './scenes';

type Props = {
  scene: number;
  /** The story whose row is shown. */
  shown: SharedValue<number>;
  isSeen: boolean;
  isStill: boolean;
};

/** The film in words, scene by scene, for screen reader users. */
export function Told({ scene, shown, isSeen, isStill }: Props) {
  // -1 has no entry in `IN_WORDS.stories`, so the words fall back to `wait` or `heap` until a
  // story is shown.
  const [story, setStory] = useState(-1);
  // The first run has no earlier value and is passed over, so the starting number isn't taken for
  // a story.
  useAnimatedReaction(
    () => shown.get(),
    (now, before) => {
      if (before !== null && now !== before) scheduleOnRN(setStory, now);
    },
  );

  const isOver = scene >= Scene.wayOn;
  const hasBegun = scene >= Scene.taps;
  const now = IN_WORDS.stories[story] ?? (hasBegun ? IN_WORDS.wait : IN_WORDS.heap);
  const words = isStill ? IN_WORDS.still : isOver ? IN_WORDS.year : now;

  // The screen reader starts here, and returns when the film's buttons unmount.
  const view = useReadFirst<ViewInstance>(isSeen ? String(isOver) : null);
  // Changes of the words are handed over only between the first taps and the way on.
  const heard = useSpoken(hasBegun && !isOver ? words : null);
  return (
    <View
      ref={view}
      {...heard}
      accessible
      accessibilityRole="header"
      accessibilityLabel={words}
      style={styles.told}
    />
  );
}

const styles = StyleSheet.create({
  told: { position: 'absolute', left: 0, right: 0, top: 0, height: 160 },
});
