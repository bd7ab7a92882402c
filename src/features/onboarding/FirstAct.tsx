/*
 * Draws the heap with its sky, hints and captions, all driven by clock time and by the progress of
 * the day's stories. The words read their places from the shared `bodies` and fly by `story` and
 * `feet`, so a tap moves them without a render here.
 */
import { StyleSheet } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { DAILY, HELPER } from './captions';
import { Fragment } from './heap/Fragment';
import { FRAGMENTS } from './heap/fragments';
import type { useHeap } from './heap/useHeap';
import { Caption } from './overlay/Caption';
import { CaptionShade } from './overlay/CaptionShade';
import { TapHint } from './overlay/TapHint';
import type { Tilt } from './overlay/useTilt';
import { ENTER, HEAVE, OPEN, T } from './stage';
import { Sky } from './story/Sky';
import { StoryCaptions } from './story/StoryCaptions';
import type { DayStory } from './story/useDayStory';

type Props = {
  /** Clock time in seconds. */
  t: SharedValue<number>;
  W: number;
  /**
   * A word's index in `FRAGMENTS` is also its place in `heap.bodies`, so both must keep the same
   * order.
   */
  heap: ReturnType<typeof useHeap>;
  story: DayStory;
  /**
   * Measured down from the stage's top. `Fragment` looks for Тамиро's mouth `MOUTH` above it.
   */
  feet: SharedValue<number>;
  tilt: Tilt;
  /**
   * The captions take turns at this height. The times of `DAILY` and `HELPER` overlap by 0.05 s.
   */
  captionTop: number;
  rise: number;
};

/** The first act: a heap of words that shrinks with every tap. Hidden as soon as the year shows. */
export function FirstAct({ t, W, heap, story, feet, tilt, captionTop, rise }: Props) {
  // `T` is in story time, so `OPEN` turns it into clock time. Only the opacity changes: the words
  // stay mounted.
  const style = useAnimatedStyle(() => ({ opacity: t.get() < OPEN + T.year ? 1 : 0 }));
  return (
    <Animated.View style={[StyleSheet.absoluteFill, style]}>
      <Sky taken={story.taken} />
      <CaptionShade t={t} top={captionTop} />
      {FRAGMENTS.map((word, index) => (
        <Fragment
          key={word.text}
          t={t}
          word={word}
          index={index}
          bodies={heap.bodies}
          tilt={tilt}
          W={W}
          captionTop={captionTop}
          story={story}
          feet={feet}
        />
      ))}
      <TapHint t={t} taken={story.taken} rise={rise} />
      <Caption time={t} from={0.9} to={ENTER + 0.25} text={DAILY} top={captionTop} />
      <Caption
        time={t}
        from={ENTER + 0.2}
        to={HEAVE + 0.4}
        text={HELPER}
        top={captionTop}
        gone={story.taken}
      />
      <StoryCaptions t={t} shown={story.shown} top={captionTop} />
    </Animated.View>
  );
}
