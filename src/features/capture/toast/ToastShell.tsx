import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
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
import { useSteady } from '@/ui/useSteady';
import { LifeBar } from './LifeBar';
import { useSwipeAway } from './useSwipeAway';

/** How long a state stays. It starts over when `of` changes; a silent one draws no bar. */
type Life = { of: string; ms: number; isSilent?: boolean };

type Props = { life: Life | null; onDismiss: () => void; children: ReactNode };

/** The card above the dock: it comes, counts its time down, and can be swiped away. */
export function ToastShell({ life, onDismiss, children }: Props) {
  const { surface } = useThemeColor();
  const { bottom } = useSafeAreaInsets();
  const still = useMotionReduced();
  const dismiss = useSteady(onDismiss);
  const { pan, dragStyle } = useSwipeAway(dismiss);

  const state = life?.of;
  const lifeMs = life?.ms;
  useEffect(() => {
    if (state === undefined) return;
    const timer = setTimeout(dismiss, lifeMs);
    return () => clearTimeout(timer);
  }, [state, lifeMs, dismiss]);

  return (
    // Fills the layer: a card that grows glides from its old place within a frame that stands still.
    <View
      pointerEvents="box-none"
      style={[styles.place, { paddingBottom: tabBarTop(bottom) + 12 }]}
    >
      <Animated.View
        entering={still ? undefined : calmEnter()}
        exiting={still ? undefined : FadeOutDown.duration(180)}
        layout={still ? undefined : calmLayout()}
        style={styles.column}
      >
        <GestureDetector gesture={pan}>
          <Animated.View
            role="status"
            accessibilityLiveRegion="polite"
            layout={still ? undefined : calmLayout()}
            style={[styles.card, { backgroundColor: surface }, dragStyle]}
          >
            {children}
            {life && !life.isSilent && !still && <LifeBar key={life.of} ms={life.ms} />}
          </Animated.View>
        </GestureDetector>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  place: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'flex-end',
    paddingHorizontal: spacing.md,
  },
  column: { width: '100%', maxWidth: 358 },
  card: {
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 14,
    borderRadius: radius.xl,
    userSelect: 'none',
    ...shadows.bar,
  },
});
