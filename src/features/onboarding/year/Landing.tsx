/*
 * Animates one word from the top of the stage into a day's cell, then lets that cell flash. Both
 * parts derive their times from the same start, `at`, so the flash begins just before the fall
 * ends. The label follows a clock limited to the fall, while the spark follows the story time
 * itself, because it stays until T.form.
 */
import { StyleSheet } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { fontFamily } from '@/design';
import { band, out, share, T, WHITE } from '../stage';
import { useSpan } from '../useSpan';
import { cellAt } from './Cell';
import type { World } from './world';

const LANDING_W = 300;
const LANDING_TOP = 170;
const FALL_S = 0.62;
const LINE = 26;

type Props = {
  /** Story time in seconds. */
  u: SharedValue<number>;
  world: World;
  text: string;
  /** Columns and rows between today and the word's day. */
  col: number;
  row: number;
  index: number;
};

/** A word falls into its day, and the day flashes. */
export function Landing({ u, world, text, col, row, index }: Props) {
  const { W, pitch, tx, ty } = world;
  // Words start 0.13 s apart, the first one 0.1 s before the zoom ends; index 2 starts 0.16 s
  // after it.
  const at = T.yearEnd - 0.1 + 0.13 * index;
  const cx = tx + col * pitch;
  const cy = ty + row * pitch;
  const edge = LANDING_W / 2 + 8;
  // Keeps the label 8 points inside the stage at the start. At a width of 390 its centre stays
  // between 158 and 232, so a word for a day centred at 348 starts at 232 and drifts right.
  const startX = Math.min(W - edge, Math.max(edge, cx));

  const falling = useSpan(u, at, at + FALL_S);
  const labelStyle = useAnimatedStyle(() => {
    const now = falling.get();
    // Squared, so the word gathers speed: at half of the time it has covered a quarter of the way.
    const k = share(now, at, at + FALL_S) ** 2;
    return {
      opacity: out(now, at, at + 0.12) * (1 - out(now, at + 0.5, at + FALL_S)),
      transform: [
        { translateX: startX + (cx - startX) * k - LANDING_W / 2 },
        { translateY: LANDING_TOP + (cy - LINE / 2 - LANDING_TOP) * k },
        { scale: 1 - 0.5 * k },
      ],
    };
  });
  const sparkStyle = useAnimatedStyle(() => {
    const now = u.get();
    const flash = band(now, [at + 0.5, at + FALL_S], [at + 0.66, at + 0.95]);
    return {
      opacity: out(now, at + 0.5, at + FALL_S) * (1 - out(now, T.form, T.form + 0.3)),
      transform: [{ scale: 1 + 0.9 * flash }],
    };
  });

  return (
    <>
      <Animated.Text allowFontScaling={false} numberOfLines={1} style={[styles.label, labelStyle]}>
        {text}
      </Animated.Text>
      <Animated.View style={[cellAt(world, cx, cy), styles.spark, sparkStyle]} />
    </>
  );
}

const styles = StyleSheet.create({
  label: {
    position: 'absolute',
    left: 0,
    top: 0,
    width: LANDING_W,
    textAlign: 'center',
    fontSize: 20,
    lineHeight: LINE,
    color: WHITE,
    fontFamily: fontFamily.displaySemi,
  },
  spark: { backgroundColor: WHITE },
});
