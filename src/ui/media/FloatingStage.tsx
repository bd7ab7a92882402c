import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { interpolate, type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { radius, shadows, spacing, useThemeColor } from '@/design';

export const SHEET_STAGE_HEIGHT = 560;

type Props = {
  label: string;
  /** From 0, closed, to 1, open. The parent animates it. */
  progress: SharedValue<number>;
  fill?: string;
  children: ReactNode;
};

/**
 * The card of the camera and the voice panel, which rises over a scrim. The scrim swallows touches:
 * they would open a screen while the microphone is on.
 */
export function FloatingStage({ label, progress, fill, children }: Props) {
  const { scrim } = useThemeColor();
  const { top, bottom } = useSafeAreaInsets();

  const veiling = useAnimatedStyle(() => ({ opacity: progress.get() }));
  const rising = useAnimatedStyle(() => ({
    opacity: interpolate(progress.get(), [0, 0.35], [0, 1], 'clamp'),
    transform: [
      { translateY: interpolate(progress.get(), [0, 1], [80, 0], 'clamp') },
      { scale: interpolate(progress.get(), [0, 1], [0.96, 1], 'clamp') },
    ],
  }));

  return (
    <View
      pointerEvents="box-none"
      style={[styles.place, { paddingTop: top, paddingBottom: Math.max(bottom - 18, 12) }]}
    >
      <Animated.View style={[StyleSheet.absoluteFill, { backgroundColor: scrim }, veiling]} />
      <Animated.View
        role="region"
        aria-label={label}
        style={[styles.card, { backgroundColor: fill }, rising]}
      >
        {children}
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
  /** In a window lower than the stage, the card shrinks, so that its buttons stay in reach. */
  card: {
    width: '100%',
    maxWidth: 420,
    height: SHEET_STAGE_HEIGHT,
    flexShrink: 1,
    borderRadius: radius.xl,
    borderCurve: 'continuous',
    overflow: 'hidden',
    ...shadows.raised,
  },
});
