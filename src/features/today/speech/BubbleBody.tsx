import { useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';
import { CALM_MS, calmTurn, useMotionReduced } from '@/design';
import { Press } from '@/ui/primitives/Press';
import { OnceRead } from '@/ui/sheet/OnceRead';
import type { useSpoken } from '@/ui/spoken/useSpoken';
import { Answers } from './Answers';
import type { Answering, Bubble, BubbleTarget } from './bubble';
import { GAP } from './bubbleSize';
import { Tag } from './Tag';
import { TypedText } from './TypedText';

/** For phones 360 points wide: with smaller margins, each tip still fits completely. */
const TIGHT = 200;
/** For phones 340 points wide, or with a larger display size. */
const NARROW = 180;

type Props = {
  bubble: Bubble;
  width: number;
  spoken: ReturnType<typeof useSpoken>;
  onAnswer: Answering;
};

/** The content of one bubble. The next one mounts with its own `key` and slides in. */
export function BubbleBody({ bubble, width, spoken, onAnswer }: Props) {
  const { text, tag, textTarget } = bubble;
  const isNarrow = width < NARROW;
  const still = useMotionReduced();
  const [isAnswering, setAnswering] = useState(false);
  const answer = async (target: BubbleTarget) => {
    setAnswering(true);
    if ((await onAnswer(target)) !== true) setAnswering(false);
  };

  return (
    <Animated.View
      entering={still ? undefined : calmTurn('right').duration(CALM_MS)}
      {...spoken}
      style={[styles.body, width < TIGHT && styles.tight]}
    >
      {tag && <Tag tag={tag} isNarrow={isNarrow} />}
      {textTarget ? (
        <Press
          accessibilityRole="link"
          accessibilityLabel={text}
          accessibilityHint={textTarget.a11yHint}
          onPress={() => answer(textTarget.target)}
          style={({ pressed }) => pressed && styles.pressed}
        >
          <TypedText text={text} />
        </Press>
      ) : (
        <TypedText text={text} />
      )}
      {/* The question itself can change: «за 5 звёзд» becomes «за 50 звёзд». */}
      <OnceRead key={text}>
        <Answers bubble={bubble} isNarrow={isNarrow} isBusy={isAnswering} onAnswer={answer} />
      </OnceRead>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  body: { paddingTop: 12, paddingBottom: 10, paddingHorizontal: 14, gap: GAP },
  tight: { paddingHorizontal: 8 },
  pressed: { opacity: 0.6 },
});
