import { useEffect } from 'react';
import { Easing, type SharedValue, useSharedValue, withTiming } from 'react-native-reanimated';
import { watchTurn } from '@/data/platform/deviceTurn';
import { useMotionReduced } from '@/design';

const READING_MS = 33;
/** Whatever is asked for, Android reads five times a second: what moves must not stop in between. */
const GLIDE = { duration: 200, easing: Easing.linear };
/** In radians: how a phone is usually held, tipped back from lying flat. */
const HOLDING = 0.8;
const STRENGTH = 1.6;
/** A phone on the table is never quite still, and would keep everything moving. */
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

/** What lies nearer moves more when the phone is turned in the hand. */
export function useTilt(isSeen: boolean): Tilt {
  const follows = !useMotionReduced() && isSeen;
  const x = useSharedValue(0);
  const y = useSharedValue(0);

  useEffect(() => {
    if (!follows) return;
    const [leanX, leanY] = [follow(x), follow(y)];
    return watchTurn(READING_MS, ({ beta, gamma }) => {
      leanX(gamma);
      leanY(beta - HOLDING);
    });
  }, [follows, x, y]);

  return { x, y };
}
