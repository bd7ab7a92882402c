/*
 * Keeps the callbacks on the JS side and shares only ids and remaining seconds with the UI thread,
 * where `countDown` runs each frame and sends due ids back to `ring`.
 */
import { useRef } from 'react';
import { useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

export type Waiting = { id: number; seconds: number };

/** Timers that are counted down by the film's frames, so they pause when it pauses. */
export function useAlarms() {
  const acts = useRef(new Map<number, () => void>());
  const lastId = useRef(0);
  const waiting = useSharedValue<readonly Waiting[]>([]);

  // An id whose callback was cleared rings without effect.
  const ring = (id: number) => {
    const act = acts.current.get(id);
    acts.current.delete(id);
    act?.();
  };

  return {
    waiting,

    after(seconds: number, act: () => void) {
      const id = ++lastId.current;
      acts.current.set(id, act);
      waiting.modify((others) => {
        'worklet';
        return [...others, { id, seconds }] as typeof others;
      });
    },

    // Entries in `waiting` still run out, but find no callback.
    stop: () => acts.current.clear(),

    countDown(passed: number) {
      'worklet';
      if (waiting.get().length === 0) return;
      const still: Waiting[] = [];
      for (const { id, seconds } of waiting.get()) {
        // With 0.25 s left and a frame of 0.1 s, 0.15 s remain. An exact hit rings at once.
        if (seconds > passed) still.push({ id, seconds: seconds - passed });
        else scheduleOnRN(ring, id);
      }
      waiting.set(still);
    },
  };
}
