import { Easing, useAnimatedStyle, useDerivedValue } from 'react-native-reanimated';
import { type Clock, play, useClock } from '../clock';
import { type Stage, smooth } from '../stage';
import type { World } from '../year/world';

const LEG_S = 1.05;
const UNCOVER_S = 0.62;
export const PULL_S = LEG_S + UNCOVER_S;
/** Where the first leg ends: the film has shrunk into its day. */
export const TUCKED = 1;

/** A time so late that the whole year shines, and at which the pull's own year is at rest. */
export const LIT_TIME = 100;
const MELT_FROM = 0.9;
/** So much smaller than the film is its day at first. */
const TUCK = 0.12;

const haul = Easing.bezierFn(0.6, 0, 0.1, 1);

/** How large the film is on its way into a cell, and the shape that is left of it. */
export function sizeAt(k: number, width: number, height: number, cell: number) {
  'worklet';
  const scale = (cell / width) ** k;
  const w = width * scale;
  return { scale, w, h: height * scale * (1 - k) + w * k };
}

export function zoomOf(v: number) {
  'worklet';
  return Math.exp(v - LIT_TIME);
}

export type SkipPull = ReturnType<typeof useSkipPull>;

export const pull = (clock: Clock) =>
  play(clock, { from: 0, to: TUCKED, seconds: LEG_S }, { to: 2, seconds: UNCOVER_S });

/** Whether the film is on its way into its day. */
export function isTucking({ now, runs }: Clock) {
  'worklet';
  return runs.get().length > 0 && now.get() < TUCKED;
}

/** Drops the film into its own day of the year, then uncovers it at its end. In screen points. */
export function useSkipPull(stage: Stage, world: World) {
  const clock = useClock(0);
  const { width, height, scale } = stage;
  const x = world.tx * scale;
  const y = world.ty * scale;
  const cell = world.cell * scale;

  const wipe = useDerivedValue(() => {
    const passed = clock.now.get();
    return passed < TUCKED ? haul(passed) : passed;
  });
  /** How far the film has shrunk; after the first leg it is whole again. */
  const shrunk = useDerivedValue(() => (wipe.get() < TUCKED ? wipe.get() : 0));

  const shot = useAnimatedStyle(() => {
    const k = shrunk.get();
    const { w, h } = sizeAt(k, width, height, cell);
    return {
      left: width / 2 + (x - width / 2) * k - w / 2,
      top: height / 2 + (y - height / 2) * k - h / 2,
      width: w,
      height: h,
      borderRadius: 0.32 * cell * k * k,
      opacity: k > MELT_FROM ? (1 - k) / (1 - MELT_FROM) : 1,
    };
  });
  const film = useAnimatedStyle(() => {
    const size = sizeAt(shrunk.get(), width, height, cell);
    return {
      left: (size.w - width) / 2,
      top: (size.h - height) / 2,
      transform: [{ scale: size.scale }],
    };
  });
  const follow = useAnimatedStyle(() => {
    const left = 1 - Math.min(1, wipe.get());
    return {
      transform: [{ translateX: (width / 2 - x) * left }, { translateY: (height / 2 - y) * left }],
    };
  });
  const above = useAnimatedStyle(() => ({
    opacity: wipe.get() < TUCKED ? 0 : smooth(2 - wipe.get()),
  }));
  const yearTime = useDerivedValue(() => {
    const k = Math.min(1, wipe.get());
    const { w } = sizeAt(k, width, height, cell);
    return LIT_TIME + Math.log((w / cell) * (1 - TUCK * (1 - k)));
  });

  return { clock, shot, film, follow, above, yearTime };
}
