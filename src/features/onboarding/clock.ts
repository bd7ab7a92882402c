import type { SharedValue } from 'react-native-reanimated';

/** A linear run to a value, from the current one or from `from`. */
export type Run = { from?: number; to: number; seconds: number };

/**
 * A value that advances with the film's frames. It pauses while there are none, because the app is
 * in the background or another screen covers the film, and then continues where it was.
 */
export type Clock = { now: SharedValue<number>; runs: SharedValue<readonly Run[]> };

/** Replaces all pending runs. */
export function play({ runs }: Clock, ...next: Run[]) {
  'worklet';
  runs.set(next);
}

export function isPlaying({ runs }: Clock) {
  'worklet';
  return runs.get().length > 0;
}

export function advance({ now, runs }: Clock, seconds: number) {
  'worklet';
  const [run, ...later] = runs.get();
  if (!run) return;
  if (seconds >= run.seconds) {
    now.set(run.to);
    runs.set(later);
    return;
  }
  const from = run.from ?? now.get();
  now.set(from + ((run.to - from) * seconds) / run.seconds);
  runs.set([{ to: run.to, seconds: run.seconds - seconds }, ...later]);
}
