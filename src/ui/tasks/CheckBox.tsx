/*
 * Picks between a plain box and an animated one. A box starts as `RestingBox` and switches to
 * `MovingBox` at its first change of `done`, then stays with it until it unmounts. `MovingBox` is
 * told the old state, so it can start there and animate to the new one although it has only just
 * mounted.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Extrapolation,
  interpolate,
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { calmTiming, useMotionReduced, useThemeColor } from '@/design';
import { CheckIcon } from '@/design/icons';

type Props = { done: boolean; size?: number };

/** A round check box without touch handling: the view around it is pressed. */
export function CheckBox({ done, size = 28 }: Props) {
  // Keeps the value of the first render; later values of `done` don't alter it.
  const [wasDone] = useState(done);
  const [hasChanged, setChanged] = useState(false);
  // Setting state while rendering makes React render again before it shows anything, so the plain
  // box never appears with the new state. `!hasChanged` ends this after one extra pass; without it
  // the rendering would loop.
  if (done !== wasDone && !hasChanged) setChanged(true);

  // Most boxes of a list never change, and need no animated views.
  if (!hasChanged) return <RestingBox done={done} size={size} />;
  return <MovingBox done={done} wasDone={wasDone} size={size} />;
}

function RestingBox({ done, size }: Required<Props>) {
  const { surface, success, chevron } = useThemeColor();
  const colors = {
    backgroundColor: done ? success : surface,
    borderColor: done ? success : chevron,
  };
  return <View style={[styles.box, round(size), colors]}>{done && <Tick size={size} />}</View>;
}

function MovingBox({ done, wasDone, size }: Required<Props> & { wasDone: boolean }) {
  const { surface, success, chevron } = useThemeColor();
  const still = useMotionReduced();
  const target = done ? 1 : 0;
  // Begins at the old state. Starting from `done` would leave the first change, the one that
  // brought this box into being, without an animation.
  const progress = useSharedValue(wasDone ? 1 : 0);
  const pop = useSharedValue(1);

  // Also runs on mounting, which is what plays the first change. If `done` flips during a fade,
  // the next one continues from the current progress.
  useEffect(() => {
    progress.set(still ? target : withTiming(target, calmTiming));
    // Only ticking is celebrated, not unticking.
    if (target === 1 && !still) {
      pop.set(withSequence(withTiming(1.22, { duration: 90 }), withTiming(1, calmTiming)));
    }
  }, [target, still, progress, pop]);

  const boxStyle = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(progress.get(), [0, 1], [surface, success]),
    borderColor: interpolateColor(progress.get(), [0, 1], [chevron, success]),
    transform: [{ scale: pop.get() }],
  }));
  // The tick gains opacity faster at first: 0.3 at progress 0.2 and 0.6 at 0.4, then only 0.8 at
  // 0.7. Clamping holds both values within their ranges.
  const tickStyle = useAnimatedStyle(() => ({
    opacity: interpolate(progress.get(), [0, 0.4, 1], [0, 0.6, 1], Extrapolation.CLAMP),
    transform: [{ scale: interpolate(progress.get(), [0, 1], [0.3, 1], Extrapolation.CLAMP) }],
  }));

  return (
    <Animated.View style={[styles.box, round(size), boxStyle]}>
      <Animated.View style={tickStyle}>
        <Tick size={size} />
      </Animated.View>
    </Animated.View>
  );
}

function Tick({ size }: { size: number }) {
  const { labelContrast } = useThemeColor();
  // Rounded to whole points: 28 * 0.57 = 15.96 gives 16.
  return <CheckIcon size={Math.round(size * 0.57)} color={labelContrast} />;
}

const round = (size: number) => ({ width: size, height: size, borderRadius: size / 2 });

const styles = StyleSheet.create({
  box: { borderWidth: 2.5, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
});
