/*
 * Draws one coloured square of the wall and animates it with three independent shared values:
 * `level` for on and off, `pulse` for a flash and `fill` for the colour. Effects start these
 * animations when a prop changes, and one animated style combines them. `order` turns into a
 * delay, so that neighbours in the sequence react one after another.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { calmTiming, useMotionReduced } from '@/design';
import { useOnChange } from '@/ui/useOnChange';
import { bounce } from './bounce';
import { CELL_SIDE } from './yearGrid';

type Props = {
  left: number;
  top: number;
  /** Position among the cells that light up. Changes run through them in this order. */
  order: number;
  isOn: boolean;
  color: string;
  flash: number;
};

export function LitCell({ left, top, order, isOn, color, flash }: Props) {
  const still = useMotionReduced();
  const level = useSharedValue(0);
  const pulse = useSharedValue(0);
  const fill = useSharedValue(color);

  // `order` may change when the keyboard opens, which must not restart the animation.
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useEffect(() => {
    // The delay repeats after six cells: order 8 waits 2 * 28 = 56 ms, and no cell waits longer
    // than 140 ms. Switching off has no delay.
    const target = isOn ? 1 : 0;
    if (still) level.set(target);
    else if (isOn) level.set(withDelay((order % 6) * 28, withSpring(1, bounce(13))));
    else level.set(withTiming(0, { duration: 220 }));
  }, [isOn, still, level]);

  useOnChange(color, (next) => {
    fill.set(still ? next : withDelay(order * 7, withTiming(next, { duration: 320 })));
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: as above
  useEffect(() => {
    // 0 means that no flash was requested yet, so mounting with it stays quiet.
    if (flash === 0 || still) return;
    const blink = withSequence(withTiming(1, { duration: 130 }), withTiming(0, calmTiming));
    pulse.set(withDelay(order * 9, blink));
  }, [flash, still, pulse]);

  // `level` overshoots 1 on its spring, hence the cap on opacity. A lit cell rests at opacity 0.82
  // and scale 1, and the peak of a flash takes it to 1 and 1.22. An unlit cell stays mounted at
  // opacity 0.
  const style = useAnimatedStyle(() => ({
    opacity: Math.min(1, level.get()) * (0.82 + 0.18 * pulse.get()),
    backgroundColor: fill.get(),
    transform: [{ scale: (0.5 + 0.5 * level.get()) * (1 + 0.22 * pulse.get()) }],
  }));

  return <Animated.View style={[styles.cell, { left, top }, style]} />;
}

const styles = StyleSheet.create({
  cell: { position: 'absolute', width: CELL_SIDE, height: CELL_SIDE, borderRadius: 7 },
});
