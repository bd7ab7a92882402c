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

// Callers leave these out while motion is reduced, so that views appear without a transition.

export const calmEasing = Easing.out(Easing.cubic);

/** The same curve as a Bézier: layout transitions in browsers support no other kind. */
const calmCurve = Easing.bezier(1 / 3, 1, 2 / 3, 1);

/** For `withTiming`. */
export const calmTiming = { duration: CALM_MS, easing: calmEasing };

export const GLIDE_MS = 220;

/** For a view whose position or size changes. */
export const calmLayout = () => LinearTransition.duration(GLIDE_MS).easing(calmCurve);

/** Fades in while moving up a few points. */
export const calmEnter = (delay = 0) => FadeInDown.delay(delay).duration(CALM_MS).easing(calmCurve);

/** Fades in without moving. */
export const calmPop = (delay = 0) => FadeIn.delay(delay).duration(200).easing(calmCurve);

/** Fades in while moving down a few points. */
export const calmDrop = (delay = 0) => FadeInUp.delay(delay).duration(260).easing(calmCurve);

/** For the next or previous page of a form. */
export const calmTurn = (from: 'left' | 'right') =>
  (from === 'left' ? FadeInLeft : FadeInRight).duration(260).easing(calmCurve);

/** Enters from the right edge and exits to the left. */
export const calmSlide = () => ({
  entering: SlideInRight.duration(CALM_MS).easing(calmCurve),
  exiting: SlideOutLeft.duration(CALM_MS).easing(calmCurve),
});
