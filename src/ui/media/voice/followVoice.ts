import { Easing, type SharedValue, withRepeat, withTiming } from 'react-native-reanimated';
import type { Recorder } from './createRecorder';
import { levelOf } from './recorderSnapshot';

export const RESTING_LEVEL = 0.3;

const SWING = { duration: 750, easing: Easing.inOut(Easing.quad) };

/**
 * Animates the level with the voice. While the device reports no loudness, the level swings by
 * itself, and between takes it rests. Returns a function that ends this.
 */
export function followVoice(
  { state, metering }: Recorder,
  level: SharedValue<number>,
  still: boolean,
) {
  let aim: number | 'swing' = RESTING_LEVEL;

  function follow() {
    const decibels = metering.get();
    const unheard = still || state.get().status === 'idle' ? RESTING_LEVEL : 'swing';
    const next = decibels === null ? unheard : levelOf(decibels);
    if (next === aim) return;
    aim = next;
    level.set(
      next === 'swing'
        ? withRepeat(withTiming(0.85, SWING), -1, true)
        : withTiming(next, { duration: 90 }),
    );
  }

  const leave = [state.subscribe(follow), metering.subscribe(follow)];
  return () => {
    for (const unsubscribe of leave) unsubscribe();
    level.set(RESTING_LEVEL);
  };
}
