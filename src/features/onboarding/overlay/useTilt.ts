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

/** How the phone is tilted, from -1 to 1: left to right and front to back. */
export type Tilt = Record<'x' | 'y', SharedValue<number>>;

const within = (value: number) => Math.min(1, Math.max(-1, value));

/** What lies nearer moves more when the phone is turned in the hand. */
export function useTilt(): Tilt {
  const still = useMotionReduced();
  const x = useSharedValue(0);
  const y = useSharedValue(0);

  useEffect(() => {
    if (still) return;
    return watchTurn(READING_MS, ({ beta, gamma }) => {
      x.set(withTiming(within(STRENGTH * gamma), GLIDE));
      y.set(withTiming(within(STRENGTH * (beta - HOLDING)), GLIDE));
    });
  }, [still, x, y]);

  return { x, y };
}
