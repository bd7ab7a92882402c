/*
 * Plays the end of the splash on one shared `progress` from 0 to 1, from which both animated
 * styles are computed. `flight` chooses the mascot's movement: null means a fade in place,
 * anything else a path to the spot. `stage` tells React when the exit has begun and when it is
 * over.
 */
import { useState } from 'react';
import { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { finishHandoff, type Spot } from './handoff';

export const MASCOT_SIZE = 240;

const FLIGHT = { duration: 560, easing: Easing.inOut(Easing.cubic) };
const FADE = { duration: 360, easing: Easing.out(Easing.cubic) };
/** The backdrop fades out faster than the mascot flies. */
const BACKDROP_HASTE = 1.6;
const SHRINK = 0.08;

/** The end of the splash: the mascot flies to his place, or fades out. */
export function useSplashExit() {
  const progress = useSharedValue(0);
  const flight = useSharedValue<{ dx: number; dy: number; scale: number } | null>(null);
  const [stage, setStage] = useState<'covering' | 'leaving' | 'gone'>('covering');

  // Finishing only on landing lets `finishHandoff` notice a spot that was withdrawn during the
  // flight.
  const land = () => {
    finishHandoff();
    setStage('gone');
  };

  // Compares centres, because scaling keeps the centre in place. From (76, 300) to a spot of size
  // 96 at (40, 120), `dx` is 88 - 196 = -108, `dy` is 168 - 420 = -252 and `scale` is 0.4.
  const flyTo = (spot: Spot, from: { x: number; y: number }) => {
    setStage('leaving');
    flight.set({
      dx: spot.x + spot.size / 2 - (from.x + MASCOT_SIZE / 2),
      dy: spot.y + spot.size / 2 - (from.y + MASCOT_SIZE / 2),
      scale: spot.size / MASCOT_SIZE,
    });
    progress.set(withTiming(1, FLIGHT, () => scheduleOnRN(land)));
  };

  const fadeAway = () => {
    setStage('leaving');
    finishHandoff();
    progress.set(withTiming(1, FADE, () => scheduleOnRN(setStage, 'gone')));
  };

  const backdropStyle = useAnimatedStyle(() => ({
    opacity: 1 - Math.min(1, BACKDROP_HASTE * progress.get()),
  }));
  const mascotStyle = useAnimatedStyle(() => {
    const way = flight.get();
    const p = progress.get();
    if (!way) return { opacity: 1 - p, transform: [{ scale: 1 - SHRINK * p }] };
    return {
      opacity: 1,
      transform: [
        { translateX: way.dx * p },
        { translateY: way.dy * p },
        { scale: 1 + (way.scale - 1) * p },
      ],
    };
  });

  return {
    isLeaving: stage !== 'covering',
    isGone: stage === 'gone',
    flyTo,
    fadeAway,
    backdropStyle,
    mascotStyle,
  };
}
