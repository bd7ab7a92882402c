import { useRef } from 'react';
import { type SharedValue, useSharedValue } from 'react-native-reanimated';
import { play } from '../clock';
import type { useAlarms } from '../useAlarms';
import { useClock } from '../useClock';

const STORIES = 4;
const TAKE_S = 1.15;
const COOLDOWN_S = 0.82;
/** Time to look at the complete day after the fourth tap. */
const YEAR_S = 2.65;

/** The share of a take in which the word flies. The rest is for its row. */
export const FLY = 0.45;
export const ROW_TOP = 190;
export const ROW_STEP = 94;
/** Height of Тамиро's mouth above his feet. */
export const MOUTH = 70;

export type DayStory = {
  /** Number of taken words. Each take raises it linearly by one. */
  taken: SharedValue<number>;
  /** For each story its place in the day, from 0 to 3. -1 until it is taken. */
  order: SharedValue<readonly number[]>;
  /** The story whose caption is visible. -1 before the first. */
  shown: SharedValue<number>;
};

type Options = {
  alarms: Pick<ReturnType<typeof useAlarms>, 'after' | 'stop'>;
  /** Called when a word reaches Тамиро's mouth. */
  onTake: (isLast: boolean) => void;
  onDone: () => void;
};

/** Four taps fill a day, whichever words they hit. */
export function useDayStory({ alarms, onTake, onDone }: Options) {
  const taken = useClock(0);
  const order = useSharedValue<readonly number[]>([-1, -1, -1, -1]);
  const shown = useSharedValue(-1);
  const slots = useRef<readonly number[]>([-1, -1, -1, -1]);
  const isBusy = useRef(false);

  const take = (pick: (free: number[]) => number) => {
    const free = slots.current.flatMap((slot, story) => (slot < 0 ? [story] : []));
    if (isBusy.current || free.length === 0) return;
    const story = pick(free);
    const slot = STORIES - free.length;
    const isLast = slot === STORIES - 1;

    isBusy.current = true;
    slots.current = slots.current.map((own, number) => (number === story ? slot : own));
    order.set(slots.current);
    play(taken, { to: slot + 1, seconds: TAKE_S });

    alarms.after(FLY * TAKE_S, () => {
      shown.set(story);
      onTake(isLast);
    });
    alarms.after(COOLDOWN_S, () => {
      isBusy.current = false;
    });
    if (isLast) alarms.after(YEAR_S, onDone);
  };

  /** Cancels all timers. No further word can be taken. */
  const stop = () => {
    isBusy.current = true;
    alarms.stop();
  };

  return { story: { taken: taken.now, order, shown }, takes: taken, take, stop };
}
