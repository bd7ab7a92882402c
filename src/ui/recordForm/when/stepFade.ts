import { FadeIn, ReduceMotion } from 'react-native-reanimated';

/** Nothing moves in it, so it also plays with reduced motion. */
export const stepFade = () => FadeIn.duration(160).reduceMotion(ReduceMotion.Never);
