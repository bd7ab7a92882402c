import type { SharedValue } from 'react-native-reanimated';

/** An even way to a value, from where it stands or at once from somewhere else. */
export type Run = { from?: number; to: number; seconds: number };

/**
 * A value that moves with the film's own frames. While none are drawn, in the background or under
 * another screen, it stands, and then goes on where it was.
 */
export type Clock = { now: SharedValue<number>; runs: SharedValue<readonly Run[]> };

/** Whatever was still to come gives way. */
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
