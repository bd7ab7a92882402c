import { Easing, useAnimatedStyle, useDerivedValue } from 'react-native-reanimated';
import { type Stage, smooth } from '../stage';
import { useClock } from '../useClock';
import type { World } from '../year/world';
import { LIT_TIME, sizeAt, TUCKED } from './pull';

const MELT_FROM = 0.9;
/** At first the film's day is smaller than the film by this share. */
const TUCK = 0.12;

const haul = Easing.bezierFn(0.6, 0, 0.1, 1);

export type SkipPull = ReturnType<typeof useSkipPull>;

/** Shrinks the film into its day of the year, then reveals it at its end. In screen points. */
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
  /** How far the film has shrunk. 0 again after the first leg. */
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
      transform: [
        { translateX: (size.w - width) / 2 },
        { translateY: (size.h - height) / 2 },
        { scale: size.scale },
      ],
    };
  });
  const follow = useAnimatedStyle(() => {
    const left = 1 - Math.min(1, wipe.get());
    return {
      opacity: shrunk.get() > 0 ? 1 : 0,
      transform: [{ translateX: (width / 2 - x) * left }, { translateY: (height / 2 - y) * left }],
    };
  });
  /** At full size the film shows the same year. The components in front of that year fade in. */
  const front = useAnimatedStyle(() => ({
    opacity: wipe.get() < TUCKED ? 1 : 1 - smooth(2 - wipe.get()),
  }));
  const yearTime = useDerivedValue(() => {
    const k = Math.min(1, wipe.get());
    const { w } = sizeAt(k, width, height, cell);
    return LIT_TIME + Math.log((w / cell) * (1 - TUCK * (1 - k)));
  });

  return { clock, shot, film, follow, front, yearTime };
}
