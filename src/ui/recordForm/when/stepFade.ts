import { FadeIn, ReduceMotion } from 'react-native-reanimated';

/** Nothing moves in it, so it plays for people who reduce motion, too. */
export const stepFade = () => FadeIn.duration(160).reduceMotion(ReduceMotion.Never);
