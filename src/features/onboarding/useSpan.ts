import { type SharedValue, useDerivedValue } from 'react-native-reanimated';

/**
 * The time, clamped to a span. Outside it the value doesn't change, so animated styles that depend
 * on it aren't sent to the phone on every frame.
 */
export const useSpan = (time: SharedValue<number>, from: number, to = Number.POSITIVE_INFINITY) =>
  useDerivedValue(() => Math.min(to, Math.max(from, time.get())));
