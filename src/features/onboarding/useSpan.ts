import { type SharedValue, useDerivedValue } from 'react-native-reanimated';

/**
 * A time that stands still outside a span. Whatever follows it rests there, where it would otherwise
 * be handed to the phone anew with every frame.
 */
export const useSpan = (time: SharedValue<number>, from: number, to = Number.POSITIVE_INFINITY) =>
  useDerivedValue(() => Math.min(to, Math.max(from, time.get())));
