import {
  Easing,
  FadeIn,
  FadeInDown,
  FadeInLeft,
  FadeInRight,
  FadeInUp,
  LinearTransition,
  SlideInRight,
  SlideOutLeft,
} from 'react-native-reanimated';
import { CALM_MS } from './tokens';

// Callers attach none of these while motion is reduced: the view is then simply there.

export const calmEasing = Easing.out(Easing.cubic);

/** The same curve in the only words that layout transitions of the browser know. */
const calmCurve = Easing.bezier(1 / 3, 1, 2 / 3, 1);

/** For `withTiming`. */
export const calmTiming = { duration: CALM_MS, easing: calmEasing };

/** A view whose place or size changes glides into its new frame. */
export const calmLayout = () => LinearTransition.duration(220).easing(calmCurve);

/** Fades in while it slides the last few points into place. */
export const calmEnter = (delay = 0) => FadeInDown.delay(delay).duration(CALM_MS).easing(calmCurve);

/** Fades in where it stands. */
export const calmPop = (delay = 0) => FadeIn.delay(delay).duration(200).easing(calmCurve);

/** Fades in while it comes down into place. */
export const calmDrop = (delay = 0) => FadeInUp.delay(delay).duration(260).easing(calmCurve);

/** The next page of a form, from the side that one is heading for. */
export const calmTurn = (from: 'left' | 'right') =>
  (from === 'left' ? FadeInLeft : FadeInRight).duration(260).easing(calmCurve);

/** Comes in from the right edge, and later leaves by the left one. */
export const calmSlide = () => ({
  entering: SlideInRight.duration(CALM_MS).easing(calmCurve),
  exiting: SlideOutLeft.duration(CALM_MS).easing(calmCurve),
});
