import { type ReactNode, useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated, { FadeOutDown } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import {
  calmEnter,
  calmLayout,
  radius,
  shadows,
  spacing,
  useMotionReduced,
  useThemeColor,
} from '@/design';
import { tabBarTop } from '@/ui/barMetrics';
import { useScreenReader } from '@/ui/spoken/useScreenReader';
import { useTimeToRead } from '@/ui/spoken/useTimeToRead';
import { useStableCallback } from '@/ui/useStableCallback';
import { LifeBar } from './LifeBar';
import { useSwipeAway } from './useSwipeAway';

/**
 * How long a state stays. The time restarts when `of` changes; a silent state has no progress bar.
 * Screen reader users need time to reach the buttons: for them, a state that `asks` stays open.
 */
type Life = { of: string; ms: number; isSilent?: boolean; asks?: boolean };

type Props = { life: Life | null; onDismiss: () => void; children: ReactNode };

/** The card above the dock: it appears, counts its time down, and can be swiped away. */
export function ToastShell({ life: usual, onDismiss, children }: Props) {
  const { surface, glassRim } = useThemeColor();
  const { bottom } = useSafeAreaInsets();
  const still = useMotionReduced();
  const dismiss = useStableCallback(onDismiss);
  const { pan, dragStyle } = useSwipeAway(dismiss);

  const isHeld = useScreenReader() && usual?.asks === true;
  const life = isHeld ? null : usual;
  const state = life?.of;
  const lifeMs = useTimeToRead(usual?.ms ?? 0);
  useEffect(() => {
    if (state === undefined) return;
    const timer = setTimeout(dismiss, lifeMs);
    return () => clearTimeout(timer);
  }, [state, lifeMs, dismiss]);

  return (
    // Entering, dragging and resizing have a view each: on a single one they would collide.
    <Animated.View
      pointerEvents="box-none"
      entering={still ? undefined : calmEnter()}
      exiting={still ? undefined : FadeOutDown.duration(180)}
      style={StyleSheet.absoluteFill}
    >
      <Animated.View
        pointerEvents="box-none"
        style={[styles.frame, { paddingBottom: tabBarTop(bottom) + 12 }, dragStyle]}
      >
        <GestureDetector gesture={pan}>
          <Animated.View
            testID="capture-toast"
            role="status"
            layout={still ? undefined : calmLayout()}
            style={[styles.card, { backgroundColor: surface, borderColor: glassRim }]}
          >
            {children}
            {life && !life.isSilent && !still && <LifeBar key={`life of ${life.of}`} ms={lifeMs} />}
          </Animated.View>
        </GestureDetector>
      </Animated.View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  frame: {
    ...StyleSheet.absoluteFill,
    justifyContent: 'flex-end',
    paddingHorizontal: spacing.md,
  },
  card: {
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 14,
    borderWidth: 1,
    borderRadius: radius.xl,
    userSelect: 'none',
    ...shadows.bar,
  },
});
