import { useState } from 'react';
import { type SharedValue, useAnimatedReaction } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { END, ENTER, GATE_CREATE, OPEN, T } from './stage';

/** The film's scenes, in their order. The screen is drawn anew only where one begins. */
export const Scene = { heap: 0, hero: 1, taps: 2, year: 3, wayOn: 4, gate: 5, end: 6 } as const;

/** Where they begin, in the clock's time. */
const BEGINNINGS = [ENTER, ENTER + 0.5, OPEN + T.year, OPEN + 17.25, GATE_CREATE, END];

function sceneAt(t: number) {
  'worklet';
  return BEGINNINGS.filter((at) => t >= at).length;
}

export function useScene(t: SharedValue<number>, start: number) {
  const [scene, setScene] = useState(() => sceneAt(start));
  useAnimatedReaction(
    () => sceneAt(t.get()),
    (now, before) => {
      if (now !== before) scheduleOnRN(setScene, now);
    },
  );
  return scene;
}
