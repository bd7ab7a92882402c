/*
 * Keeps the place and shape of the tab bar's highlight in shared values, so it moves without a
 * render. Both the effect and the pan gesture write `dropX`: the effect when the tab, the sizes or
 * the motion setting change, the gesture while a finger drags. On release the gesture picks a
 * slot, moves the highlight there and, if the slot is a new one, has its tab selected.
 */
import { useEffect } from 'react';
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
import { useMotionReduced } from '@/design';
import { dragSafe } from '@/ui/barMetrics';
import { type BarSizes, clamp, dropLeftFor, held, nearestSlot } from './slots';
import { selectTab } from './tabs';

const SLIDE = { duration: 250, easing: Easing.bezier(0.77, 0, 0.175, 1) };
const SETTLE = { duration: 400, dampingRatio: 0.72 };
const FASTEST = 2600;
// Follows the finger, so it is animated with reduced motion, too.
const UNSTRETCH = { duration: 320, dampingRatio: 0.55, reduceMotion: ReduceMotion.Never };

/** The highlight under the current tab. It slides to another tab, or can be dragged there. */
export function useHighlight(selected: number, sizes: BarSizes) {
  const still = useMotionReduced();
  const { pillW, slotW, dropW } = sizes;
  // With no current tab (`selected` below 0) it starts at slot 0, and the effect leaves it alone.
  const dropX = useSharedValue(dropLeftFor(Math.max(selected, 0), sizes));
  const dragStartX = useSharedValue(0);
  const stretch = useSharedValue(0);
  const dragging = useSharedValue(0);

  useEffect(() => {
    if (selected < 0) return;
    // Built from the three numbers, so a new `sizes` object with equal values does not restart the
    // slide.
    const rest = dropLeftFor(selected, { pillW, slotW, dropW });
    dropX.set(still || !dragSafe ? rest : withTiming(rest, SLIDE));
  }, [selected, pillW, slotW, dropW, still, dropX]);

  const drag = usePanGesture({
    enabled: dragSafe,
    onActivate: ({ velocityX }) => {
      dragging.set(1);
      // `translationX` counts from the start of the gesture, so updates add it to this fixed
      // place. Added to the moving `dropX`, the same distance would count repeatedly.
      dragStartX.set(dropX.get());
      stretch.set(clamp(velocityX / 6000, -0.12, 0.12));
    },
    onUpdate: ({ translationX, velocityX }) => {
      dropX.set(held(dragStartX.get() + translationX, pillW - dropW));
      stretch.set(clamp(velocityX / 4000, -0.18, 0.18));
    },
    onDeactivate: ({ velocityX, canceled }) => {
      dragging.set(0);
      stretch.set(withSpring(0, UNSTRETCH));

      // After a cancelled drag the highlight returns to the current tab.
      const before = selected < 0 ? nearestSlot(dragStartX.get(), sizes) : selected;
      const slot = canceled ? before : nearestSlot(dropX.get(), sizes);
      const rest = dropLeftFor(slot, sizes);
      const velocity = clamp(velocityX, -FASTEST, FASTEST);
      dropX.set(still ? rest : withSpring(rest, { ...SETTLE, velocity }));
      // Gesture callbacks run on the UI thread, so the selection is handed to the JS thread.
      if (slot !== before) scheduleOnRN(selectTab, slot);
    },
  });

  const highlightStyle = useAnimatedStyle(() => {
    // The sign is dropped, so both directions stretch alike. At the limit of 0.18 during a drag,
    // scaleX is 1 + 0.18 + 0.08 = 1.26 and scaleY 1 - 0.099 + 0.12 = 1.021.
    const pull = Math.abs(stretch.get());
    return {
      transform: [
        { translateX: dropX.get() },
        { scaleX: 1 + pull + 0.08 * dragging.get() },
        { scaleY: 1 - 0.55 * pull + 0.12 * dragging.get() },
      ],
    };
  });

  return { dropX, drag, highlightStyle };
}
