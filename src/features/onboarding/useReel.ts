import { useState } from 'react';
import {
  type FrameInfo,
  type SharedValue,
  useAnimatedReaction,
  useSharedValue,
} from 'react-native-reanimated';
import { scheduleOnRN, scheduleOnUI } from 'react-native-worklets';
import { advance, type Clock, isPlaying, play, type Run } from './clock';
import { isTucking, TUCKED } from './overlay/pull';
import { END, GATE_CREATE } from './stage';
import type { Waiting } from './useAlarms';

/** A longer frame slows the film down instead of making it jump. */
const LONGEST_FRAME = 0.1;
const OPENING: Run = { to: END, seconds: 1.4 };

type Parts = {
  clock: Clock;
  /** The clock of the skip. */
  pull: Clock;
  takes: Clock;
  countDown: (seconds: number) => void;
  stepHeap: (seconds: number) => void;
};

/**
 * Advances the film. `roll` is a worklet, copied to the UI thread with everything it references. A
 * hook's functions are stable across renders, so it is copied and registered only once.
 */
export function useReel({ clock, pull, takes, countDown, stepHeap }: Parts) {
  const isOpened = useSharedValue(false);

  const roll = ({ timeSincePreviousFrame }: FrameInfo) => {
    'worklet';
    const seconds = Math.min(LONGEST_FRAME, (timeSincePreviousFrame ?? 16) / 1000);
    const wasTucked = pull.now.get() >= TUCKED;
    advance(pull, seconds);
    advance(clock, seconds);
    if (!wasTucked && pull.now.get() >= TUCKED) {
      clock.now.set(GATE_CREATE);
      play(clock, ...(isOpened.get() ? [OPENING] : []));
    }
    advance(takes, seconds);
    countDown(seconds);
    stepHeap(seconds);
  };

  /** Opens the sheet. If a skip is shrinking the film into its day, the sheet opens after that. */
  const open = () => {
    scheduleOnUI(() => {
      'worklet';
      isOpened.set(true);
      if (!isTucking(pull)) play(clock, OPENING);
    });
  };

  return { roll, open };
}

type Movers = {
  clocks: Clock[];
  alarms: SharedValue<readonly Waiting[]>;
  heapLies: SharedValue<boolean>;
  finger: SharedValue<number>;
};

/** Whether anything moves or a timer is pending. While the film waits, it renders no frames. */
export function useIsMoving({ clocks, alarms, heapLies, finger }: Movers) {
  const [isMoving, setMoving] = useState(true);
  useAnimatedReaction(
    () =>
      !heapLies.get() || finger.get() === 1 || alarms.get().length > 0 || clocks.some(isPlaying),
    (now, before) => {
      if (now !== before) scheduleOnRN(setMoving, now);
    },
  );
  return isMoving;
}
