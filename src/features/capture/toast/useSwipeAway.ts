/*
 * Lets a toast be dragged away. The pan gesture writes the finger's offset into one shared value,
 * from which the style derives position and opacity. On release, the card either springs back or
 * slides out, and onGone is called after that. The caller attaches both the returned gesture and
 * the style.
 */
import { usePanGesture } from 'react-native-gesture-handler';
import {
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { useMotionReduced } from '@/design';
import { dragSafe } from '@/ui/barMetrics';

const DRAG_START = 8;
const SIDEWAYS = 16;
/**
 * Either one is enough: a slow drag of over 36 points, or a short flick faster than 600 points per
 * second.
 */
const DISMISS_DISTANCE = 36;
const DISMISS_VELOCITY = 600;
/** Dragged upwards, the card follows only a little. */
const LIFT = 1 / 6;
const FADED_AT = 120;
const GONE_AT = 140;

/** The toast follows a finger downwards, and disappears if released far or fast enough. */
export function useSwipeAway(onGone: () => void) {
  const drag = useSharedValue(0);
  const still = useMotionReduced();

  const pan = usePanGesture({
    enabled: dragSafe,
    activeOffsetY: [-DRAG_START, DRAG_START],
    failOffsetX: [-SIDEWAYS, SIDEWAYS],
    onUpdate: ({ translationY }) => {
      // Dragging up by 60 points lifts the card by 10.
      drag.set(translationY > 0 ? translationY : translationY * LIFT);
    },
    onDeactivate: ({ translationY, velocityY, canceled }) => {
      const isThrown = translationY > DISMISS_DISTANCE || velocityY > DISMISS_VELOCITY;
      if (canceled || !isThrown) {
        drag.set(still ? 0 : withSpring(0, { damping: 18, stiffness: 260, mass: 1 }));
      } else if (still) {
        // With reduced motion there is no slide. The gesture callbacks run on the UI thread, so
        // onGone has to be scheduled on the React Native one.
        scheduleOnRN(onGone);
      } else {
        // At least 140, which lies beyond the end of the fade at 120. A card released at 200 stays
        // there instead of jumping back up.
        const away = Math.max(GONE_AT, translationY);
        drag.set(withTiming(away, { duration: 160 }, () => scheduleOnRN(onGone)));
      }
    },
  });

  const dragStyle = useAnimatedStyle(() => ({
    opacity: interpolate(drag.get(), [0, FADED_AT], [1, 0.2], 'clamp'),
    transform: [{ translateY: drag.get() }],
  }));

  return { pan, dragStyle };
}
