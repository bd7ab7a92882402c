import { useEffect } from 'react';
import { type SharedValue, useDerivedValue, useSharedValue } from 'react-native-reanimated';
import { HEAVE, type Stage } from '../stage';
import type { DayStory } from '../story/useDayStory';
import { waitingBodies } from './bodies';
import { farthestMove, heapPeak, liveWords, stepHeap } from './physics';

/** How far the floor sinks with each taken word. After four the heap is off the stage. */
const SINK = 90;
/** The heap is at rest when no word has moved farther than this for `STILL_S` seconds. */
const STILL = 0.05;
const STILL_S = 0.3;

/** A finger that drags through the heap, in stage units. `on` is 1 while it does. */
export type Finger = Record<'x' | 'y' | 'on', SharedValue<number>>;

/** The heap of words, its upper edge and the finger in it. `t` is the clock time. */
export function useHeap(t: SharedValue<number>, { W, H }: Stage, { taken, order }: DayStory) {
  const bodies = useSharedValue(waitingBodies());
  const top = useSharedValue(H - 60);
  const finger: Finger = { x: useSharedValue(0), y: useSharedValue(0), on: useSharedValue(0) };
  const stillFor = useSharedValue(0);
  const isLying = useDerivedValue(() => stillFor.get() > STILL_S || t.get() > HEAVE);

  const step = (seconds: number) => {
    'worklet';
    if (t.get() > HEAVE) return;
    const live = liveWords(t.get(), order.get());
    const floor = H - 88 + taken.get() * SINK;
    const push = finger.on.get() === 1 ? { x: finger.x.get(), y: finger.y.get() } : null;

    const before = bodies.get().slice();
    const topBefore = top.get();
    bodies.modify((words) => {
      stepHeap(words, live, seconds, { W, floor }, push);
      return words;
    });
    const peak = heapPeak(bodies.get(), live, W, H - 60);
    top.set(top.get() + (Math.max(0.42 * H, Math.min(peak, floor)) - top.get()) * 0.14);
    const moved = Math.max(farthestMove(before, bodies.get()), Math.abs(top.get() - topBefore));
    stillFor.set(moved < STILL ? stillFor.get() + seconds : 0);
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: in a new size the words move again.
  useEffect(() => stillFor.set(0), [stillFor, W, H]);

  return { bodies, top, finger, isLying, step };
}
