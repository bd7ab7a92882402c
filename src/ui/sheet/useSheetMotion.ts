import { useEffect, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { usePanGesture } from 'react-native-gesture-handler';
import {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { calmTiming, motion, useMotionReduced } from '@/design';

const BACKDROP_OPACITY = 0.4;
const DISMISS_DISTANCE = 110;
const DISMISS_VELOCITY = 900;
const DRAG_START = 8;
/** Dragged upwards, the card follows only a little. */
const LIFT = 0.15;

// With reduced motion, people still see where the sheet comes from and where it goes.
const OPENING_REDUCED = { duration: motion.duration.microMs, reduceMotion: ReduceMotion.Never };
const CLOSING = {
  duration: motion.duration.closeMs,
  easing: Easing.in(Easing.quad),
  reduceMotion: ReduceMotion.Never,
};

/** Slides a sheet in and out and lets it follow the finger, all of it on the UI thread. */
export function useSheetMotion(visible: boolean, onClose: () => void) {
  const { height } = useWindowDimensions();
  const still = useMotionReduced();
  const progress = useSharedValue(0);
  const drag = useSharedValue(0);
  const [throws, setThrows] = useState(0);

  useEffect(() => {
    if (!visible) return progress.set(withTiming(0, CLOSING));
    drag.set(0);
    progress.set(withTiming(1, still ? OPENING_REDUCED : calmTiming));
  }, [visible, still, drag, progress]);

  // The parent may have a reason to keep the sheet open. Left where the finger let go, the card
  // would be off the screen and the sheet would still cover everything.
  useEffect(() => {
    if (throws > 0 && visible) drag.set(still ? 0 : withSpring(0, motion.sheet));
  }, [throws, visible, still, drag]);

  const throwDown = () => {
    onClose();
    setThrows((count) => count + 1);
  };

  const pan = usePanGesture({
    activeOffsetY: [-DRAG_START, DRAG_START],
    onUpdate: ({ translationY }) => {
      drag.set(translationY > 0 ? translationY : translationY * LIFT);
    },
    onDeactivate: ({ translationY, velocityY, canceled }) => {
      if (!canceled && (translationY > DISMISS_DISTANCE || velocityY > DISMISS_VELOCITY)) {
        scheduleOnRN(throwDown);
      } else {
        drag.set(still ? 0 : withSpring(0, motion.sheet));
      }
    },
  });

  const backdropStyle = useAnimatedStyle(() => ({
    opacity: Math.min(1, progress.get()) * BACKDROP_OPACITY,
  }));
  const cardStyle = useAnimatedStyle(() => ({
    transform: [{ translateY: (1 - progress.get()) * height + drag.get() }],
  }));

  return { pan, backdropStyle, cardStyle };
}
