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
import { openTab } from './tabs';

const SLIDE = { duration: 250, easing: Easing.bezier(0.77, 0, 0.175, 1) };
const SETTLE = { duration: 400, dampingRatio: 0.72 };
const FASTEST = 2600;
// Under the finger it stays soft, however little else may move.
const UNSTRETCH = { duration: 320, dampingRatio: 0.55, reduceMotion: ReduceMotion.Never };

/** The highlight under the current tab. It slides to the next one, or is dragged there. */
export function useHighlight(selected: number, { pillW, slotW, dropW }: BarSizes) {
  const still = useMotionReduced();
  const left = useSharedValue(dropLeftFor(Math.max(selected, 0), slotW));
  const leftBefore = useSharedValue(0);
  const stretch = useSharedValue(0);
  const isHeld = useSharedValue(0);

  useEffect(() => {
    if (selected < 0) return;
    const rest = dropLeftFor(selected, slotW);
    left.set(still || !dragSafe ? rest : withTiming(rest, SLIDE));
  }, [selected, slotW, still, left]);

  const drag = usePanGesture({
    enabled: dragSafe,
    onActivate: ({ velocityX }) => {
      isHeld.set(1);
      leftBefore.set(left.get());
      stretch.set(clamp(velocityX / 6000, -0.12, 0.12));
    },
    onUpdate: ({ translationX, velocityX }) => {
      left.set(held(leftBefore.get() + translationX, pillW - dropW));
      stretch.set(clamp(velocityX / 4000, -0.18, 0.18));
    },
    onDeactivate: ({ velocityX, canceled }) => {
      isHeld.set(0);
      stretch.set(withSpring(0, UNSTRETCH));

      // A drag that was taken away changes nothing, so the highlight goes back to the tab that shows.
      const before = selected < 0 ? nearestSlot(leftBefore.get(), slotW) : selected;
      const slot = canceled ? before : nearestSlot(left.get(), slotW);
      const rest = dropLeftFor(slot, slotW);
      const velocity = clamp(velocityX, -FASTEST, FASTEST);
      left.set(still ? rest : withSpring(rest, { ...SETTLE, velocity }));
      if (slot !== before) scheduleOnRN(openTab, slot);
    },
  });

  const highlightStyle = useAnimatedStyle(() => {
    const pull = Math.abs(stretch.get());
    return {
      transform: [
        { translateX: left.get() },
        { scaleX: 1 + pull + 0.08 * isHeld.get() },
        { scaleY: 1 - 0.55 * pull + 0.12 * isHeld.get() },
      ],
    };
  });

  return { left, drag, highlightStyle };
}
