import { useEffect } from 'react';
import { Easing, type SharedValue, useSharedValue, withTiming } from 'react-native-reanimated';
import { watchTilt } from '@/data/platform/deviceTilt';
import { useMotionReduced } from '@/design';

const READING_MS = 33;
/** Android reads five times a second, whatever the interval: this animates what is in between. */
const GLIDE = { duration: 200, easing: Easing.linear };
/** How far a phone is usually tipped back from lying flat, in radians. */
const HOLDING = 0.8;
const STRENGTH = 1.6;
/** Smaller changes are ignored. A phone is never quite still, even on a table. */
const TREMBLE = 0.01;

/** How the phone is tilted, from -1 to 1: left to right and front to back. */
export type Tilt = Record<'x' | 'y', SharedValue<number>>;

function follow(axis: SharedValue<number>) {
  let aim = 0;
  return (turn: number) => {
    const next = Math.min(1, Math.max(-1, STRENGTH * turn));
    if (Math.abs(next - aim) < TREMBLE) return;
    aim = next;
    axis.set(withTiming(next, GLIDE));
  };
}

/** Parallax: nearer things move more when the phone is turned in the hand. */
export function useTilt(isSeen: boolean): Tilt {
  const follows = !useMotionReduced() && isSeen;
  const x = useSharedValue(0);
  const y = useSharedValue(0);

  useEffect(() => {
    if (!follows) return;
    const [leanX, leanY] = [follow(x), follow(y)];
    return watchTilt(READING_MS, ({ beta, gamma }) => {
      leanX(gamma);
      leanY(beta - HOLDING);
    });
  }, [follows, x, y]);

  return { x, y };
}
