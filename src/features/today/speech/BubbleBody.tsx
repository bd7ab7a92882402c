import { Pressable, StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { CALM_MS, calmTurn, useMotionReduced } from '@/design';
import { useOneTap } from '@/ui/useOneTap';
import { Answers } from './Answers';
import type { Bubble, BubbleTarget } from './bubble';
import { GAP } from './bubbleSize';
import { SpokenText } from './SpokenText';
import { Tag } from './Tag';

type Props = {
  bubble: Bubble;
  isNarrow: boolean;
  onAnswer: (target: BubbleTarget) => void;
};

/** What one bubble says. The next one comes in anew, by its key. */
export function BubbleBody({ bubble, isNarrow, onAnswer }: Props) {
  const { text, tag, textTarget } = bubble;
  const still = useMotionReduced();
  // The second half of a double tap would answer whatever Тамиро says next.
  const { once, tapStyle } = useOneTap();
  const answer = (target: BubbleTarget) => once(() => onAnswer(target))();

  return (
    <Animated.View
      entering={still ? undefined : calmTurn('right').duration(CALM_MS)}
      accessibilityLiveRegion="polite"
      style={[styles.body, isNarrow && styles.narrow, tapStyle]}
    >
      {tag && <Tag tag={tag} isNarrow={isNarrow} />}
      {textTarget ? (
        <Pressable
          accessibilityRole="link"
          accessibilityLabel={textTarget.a11yLabel}
          onPress={() => answer(textTarget.target)}
          style={({ pressed }) => pressed && styles.pressed}
        >
          <SpokenText text={text} />
        </Pressable>
      ) : (
        <SpokenText text={text} />
      )}
      <Answers bubble={bubble} isNarrow={isNarrow} onAnswer={answer} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  body: { paddingTop: 12, paddingBottom: 10, paddingHorizontal: 14, gap: GAP },
  narrow: { paddingHorizontal: 8 },
  pressed: { opacity: 0.6 },
});
