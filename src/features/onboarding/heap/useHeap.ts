import { type SharedValue, useSharedValue } from 'react-native-reanimated';
import { HEAVE, type Stage } from '../stage';
import type { DayStory } from '../story/useDayStory';
import { waitingBodies } from './bodies';
import { heapPeak, liveWords, stepHeap } from './physics';

/** How far the floor sinks with each word taken: after four the heap is out of sight. */
const SINK = 90;

/** A finger that drags through the heap, in the stage's units; `on` is 1 as long as it does. */
export type Finger = Record<'x' | 'y' | 'on', SharedValue<number>>;

/** The heap of words, and its upper edge. `t` is the clock's time. */
export function useHeap(
  t: SharedValue<number>,
  { W, H }: Stage,
  finger: Finger,
  { taken, order }: DayStory,
) {
  const bodies = useSharedValue(waitingBodies());
  const top = useSharedValue(H - 60);

  const step = (seconds: number) => {
    'worklet';
    if (t.get() > HEAVE) return;
    const live = liveWords(t.get(), order.get());
    const floor = H - 88 + taken.get() * SINK;
    const push = finger.on.get() === 1 ? { x: finger.x.get(), y: finger.y.get() } : null;

    bodies.modify((words) => {
      stepHeap(words, live, seconds, { W, floor }, push);
      return words;
    });
    const peak = heapPeak(bodies.get(), live, W, H - 60);
    top.set(top.get() + (Math.max(0.42 * H, Math.min(peak, floor)) - top.get()) * 0.14);
  };

  return { bodies, top, step };
}
