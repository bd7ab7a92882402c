/*
 * Places one word of the heap where its physics body is, then adds the way it leaves and the tilt
 * of the device. All of this is worked out in one animated style from shared values, without
 * renders. The word's story number decides which of the two ways out it takes.
 */
import { StyleSheet } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { fontFamily } from '@/design';
import { seeded } from '@/ui/stage/seeded';
import { CAPTION_HEIGHT } from '../overlay/captionStyle';
import type { Tilt } from '../overlay/useTilt';
import { ease, HEAVE, out, share, smooth, UNSEEN, WHITE } from '../stage';
import { type DayStory, FLY, MOUTH } from '../story/useDayStory';
import { type Bodies, EACH, read, VX, X, Y } from './bodies';
import type { Word } from './fragments';

type Props = {
  /** Clock time in seconds. */
  t: SharedValue<number>;
  word: Word;
  /**
   * Finds the word's numbers in `bodies`, and seeds its looks.
   */
  index: number;
  bodies: SharedValue<Bodies>;
  tilt: Tilt;
  W: number;
  captionTop: number;
  story: DayStory;
  feet: SharedValue<number>;
};

/** A word of the heap. Words with a story fly to Тамиро's mouth, all others fly off at `HEAVE`. */
export function Fragment({ t, word, index, bodies, tilt, W, captionTop, story, feet }: Props) {
  const { text, size, width, height, story: number } = word;
  // Each look adds its own offset to the index, so that depth, lean and spread come from different
  // seeds.
  const depth = 0.5 + seeded(index + 7);
  const lean = (seeded(index + 40) - 0.5) * 7;
  /** The word appears only below the caption: white words can't be read on top of each other. */
  const appears = captionTop + CAPTION_HEIGHT + height;
  const spread = (seeded(index + 21) - 0.5) * 120;

  /** How a leaving word moves. `rest` is the share of its tilt and rotation that remains. */
  const leave = (x: number, y: number) => {
    'worklet';
    const now = t.get();
    // Compared with `undefined`, because 0 is a story number too. These words end 120 above the
    // stage, each starting 0.012 s after the one before: word 10 leaves 0.12 s late.
    if (number === undefined) {
      const late = 0.012 * index;
      const k = ease(now, HEAVE + late, HEAVE + 0.8 + late);
      const opacity = (0.42 + 0.2 * depth) * (1 - out(now, HEAVE + 0.3, HEAVE + 0.8));
      return { dx: spread * k, dy: (-120 - y) * k, rest: 1, scale: 1, opacity };
    }
    // The turn in which the story was taken, or -1 while it hasn't been.
    const slot = story.order.get()[number] ?? -1;
    // `taken` grows as stories are taken. A word in slot 2 starts at 2 and arrives at 2 + `FLY`.
    const flown = slot < 0 ? 0 : share(story.taken.get() - slot, 0, FLY);
    const k = smooth(flown);
    // The sine lifts the path by 70 at its middle and by nothing at the ends. The word fades in
    // the last fifth of its flight, and one not taken fades at `HEAVE`.
    return {
      dx: (W / 2 - x) * k,
      dy: (feet.get() - MOUTH - y) * k - Math.sin(k * Math.PI) * 70,
      rest: 1 - k,
      scale: 1 - 0.65 * k,
      opacity: (1 - out(flown, 0.8, 1)) * (1 - out(now, HEAVE, HEAVE + 0.3)),
    };
  };

  const style = useAnimatedStyle(() => {
    const x = read(bodies.get(), index * EACH + X);
    const y = read(bodies.get(), index * EACH + Y);
    // Sideways speed leans the word: 200 adds 6 degrees, and the limit is 14 either way.
    const turn = lean + Math.max(-14, Math.min(14, read(bodies.get(), index * EACH + VX) * 0.03));
    const { dx, dy, rest, scale, opacity } = leave(x, y);
    // Uses the body's `y` without `dy`, so a word that flies up past the caption isn't hidden by
    // this rule.
    const shown = opacity * share(y, appears, appears + 40);
    if (shown === 0) return UNSEEN;
    return {
      opacity: shown,
      transform: [
        { translateX: x + dx + tilt.x.get() * 22 * depth * rest },
        { translateY: y + dy + tilt.y.get() * 22 * depth * rest },
        { rotate: `${turn * rest}deg` },
        { scale },
      ],
    };
  });

  // The negative half sizes put the word's centre at the origin. The translation then places that
  // centre, and rotation and scale turn about it.
  return (
    <Animated.Text
      numberOfLines={1}
      allowFontScaling={false}
      style={[
        styles.word,
        { width, left: -width / 2, top: -height / 2, fontSize: size, lineHeight: height },
        style,
      ]}
    >
      {text}
    </Animated.Text>
  );
}

const styles = StyleSheet.create({
  word: {
    position: 'absolute',
    textAlign: 'center',
    color: WHITE,
    letterSpacing: -0.6,
    fontFamily: fontFamily.displaySemi,
  },
});
