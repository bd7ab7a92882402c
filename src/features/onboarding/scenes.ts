import { useState } from 'react';
import { type SharedValue, useAnimatedReaction } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import type { Clock } from './clock';
import { isTucking } from './overlay/pull';
import { END, ENTER, GATE_CREATE, OPEN } from './stage';

/** The film's scenes in order. The screen re-renders only when one begins. */
export const Scene = { heap: 0, hero: 1, taps: 2, wayOn: 3, gate: 4, end: 5 } as const;

/** Clock times at which they begin. */
const BEGINNINGS = [ENTER, ENTER + 0.5, OPEN + 17.25, GATE_CREATE, END];

function sceneAt(t: number) {
  'worklet';
  return BEGINNINGS.filter((at) => t >= at).length;
}

/** The current scene. Scenes that a skip passes over are left out. */
export function useScene(t: SharedValue<number>, start: number, pull: Clock) {
  const [scene, setScene] = useState(() => sceneAt(start));
  useAnimatedReaction(
    () => (isTucking(pull) ? null : sceneAt(t.get())),
    (now, before) => {
      if (now !== null && now !== before) scheduleOnRN(setScene, now);
    },
  );
  return scene;
}
