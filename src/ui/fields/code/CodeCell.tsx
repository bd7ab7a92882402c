/*
 * Draws one cell of a code row and animates it; the typing itself happens elsewhere, and the cell
 * only reacts to its props. Colours follow two levels, one for being active and one for being
 * filled. Movement follows changes: a new character makes the cell pop, and a completed code lifts
 * it, later for cells further along. With reduced motion, the entrance, the pop, the lift and the
 * caret are all left out.
 */
import { useEffect } from 'react';
import { StyleSheet, Text } from 'react-native';
import Animated, {
  cancelAnimation,
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
  ZoomIn,
} from 'react-native-reanimated';
import { calmTiming, fontFamily, radius, useMotionReduced, useThemeColor } from '@/design';
import { useLevel } from '@/ui/motion/useLevel';
import { useRim } from '@/ui/stage/useRim';
import { useOnChange } from '@/ui/useOnChange';

type Props = {
  character: string;
  index: number;
  /** The next character goes here. */
  isActive: boolean;
  isComplete: boolean;
  invalid: boolean;
  onCard: boolean;
};

export function CodeCell({ character, index, isActive, isComplete, invalid, onCard }: Props) {
  const { labelContrast } = useThemeColor();
  const still = useMotionReduced();
  const rim = useRim();
  const colorStyle = useCellColors({ isActive, isFilled: character !== '', invalid, onCard });
  const moveStyle = useCellMoves(character, index, isComplete);

  // The entrance runs on the outer view and the pop and lift on the inner one, so they don't
  // compete for the same transform. Cells enter 45 ms apart: index 5 starts after 225 ms. A
  // character takes the caret's place, even in a cell that is still active.
  return (
    <Animated.View
      entering={still ? undefined : ZoomIn.delay(index * 45).duration(220)}
      style={styles.place}
    >
      <Animated.View style={[styles.cell, rim, colorStyle, moveStyle]}>
        {character ? (
          <Text maxFontSizeMultiplier={1.2} style={[styles.character, { color: labelContrast }]}>
            {character}
          </Text>
        ) : (
          isActive && !still && <Caret />
        )}
      </Animated.View>
    </Animated.View>
  );
}

function useCellColors(
  state: Pick<Props, 'isActive' | 'invalid' | 'onCard'> & { isFilled: boolean },
) {
  const { isActive, isFilled, invalid, onCard } = state;
  const { background, surface, separator, ink, danger } = useThemeColor();
  const focus = useLevel(isActive, 160);
  const fill = useLevel(isFilled, 180);
  // Off a card, border and fill share one colour, so an idle cell shows no outline.
  const idle = onCard
    ? { fill: background, border: separator }
    : { fill: surface, border: surface };

  // An error changes only the border; the fill still tells whether the cell holds a character.
  return useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(fill.get(), [0, 1], [idle.fill, ink]),
    borderColor: invalid ? danger : interpolateColor(focus.get(), [0, 1], [idle.border, ink]),
  }));
}

/** Each character pops in; a complete code sends a wave through the row. */
function useCellMoves(character: string, index: number, isComplete: boolean) {
  const still = useMotionReduced();
  const pop = useSharedValue(1);
  const lift = useSharedValue(0);

  useOnChange(character, () => {
    // Deleting leaves an empty string, which is a change as well but shouldn't pop.
    if (!character || still) return;
    pop.set(withSequence(withTiming(1.06, { duration: 90 }), withTiming(1, calmTiming)));
  });
  useOnChange(isComplete, () => {
    if (!isComplete || still) return;
    // The cell rises by 4 and settles back. With 55 ms between neighbours, index 3 starts after
    // 165 ms, when index 0 has already passed its peak at 130 ms.
    const wave = withSequence(withTiming(-4, { duration: 130 }), withTiming(0, calmTiming));
    lift.set(withDelay(index * 55, wave));
  });

  return useAnimatedStyle(() => ({
    transform: [{ translateY: lift.get() }, { scale: pop.get() }],
  }));
}

const BLINK = { duration: 420 };

function Caret() {
  const { ink } = useThemeColor();
  const opacity = useSharedValue(1);

  useEffect(() => {
    // A count of -1 repeats without end; one blink takes 840 ms, out and back in.
    opacity.set(withRepeat(withSequence(withTiming(0, BLINK), withTiming(1, BLINK)), -1));
    // The animation never ends by itself, so it is cancelled when the caret disappears.
    return () => cancelAnimation(opacity);
  }, [opacity]);

  const style = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return <Animated.View style={[styles.caret, { backgroundColor: ink }, style]} />;
}

const styles = StyleSheet.create({
  place: { flex: 1 },
  cell: {
    aspectRatio: 0.86,
    borderWidth: 2,
    borderRadius: radius.lg,
    borderCurve: 'continuous',
    alignItems: 'center',
    justifyContent: 'center',
  },
  character: { fontSize: 28, lineHeight: 34, fontFamily: fontFamily.displaySemi },
  caret: { width: 2, height: 30, borderRadius: 1 },
});
