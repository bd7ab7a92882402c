import { type FrameInfo, useSharedValue } from 'react-native-reanimated';
import { scheduleOnUI } from 'react-native-worklets';
import { advance, type Clock, play, type Run } from './clock';
import { isTucking, TUCKED } from './overlay/pull';
import { END, GATE_CREATE } from './stage';

/** A frame that took longer holds the film up; it doesn't make it leap. */
const LONGEST_FRAME = 0.1;
const OPENING: Run = { to: END, seconds: 1.4 };

type Parts = {
  clock: Clock;
  /** The skip's. */
  pull: Clock;
  takes: Clock;
  countDown: (seconds: number) => void;
  stepHeap: (seconds: number) => void;
};

/**
 * What moves the film. `roll` is copied to the phone's second thread with all that it names. A hook
 * returns the same function from draw to draw, and so it is copied and registered only once.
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

  /** On to the sheet. A film on its way into its day gets there first, and then opens. */
  const open = () => {
    scheduleOnUI(() => {
      'worklet';
      isOpened.set(true);
      if (!isTucking(pull)) play(clock, OPENING);
    });
  };

  return { roll, open };
}
