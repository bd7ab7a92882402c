import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { interpolate, type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { spacing, useThemeColor } from '@/design';
import { barBottomInset, COLUMN_MAX } from '@/ui/barMetrics';
import { useIsNew } from '@/ui/fields/useIsNew';
import { useKeyboardInset } from '@/ui/keyboard';
import { noRing } from '@/ui/noRing';
import { Press } from '@/ui/primitives/Press';

const RISE = 18;

type Props = {
  progress: SharedValue<number>;
  /** A ticket on its way to a tab doesn't fade and sink with the rest. */
  flown: SharedValue<number>;
  isLeaving: boolean;
  onClose: () => void;
  /** The second half of the double tap that opened the line has taken the focus from its field. */
  onStrayTap: () => void;
  children: ReactNode;
};

/**
 * The scrim, and the rows that stand on the keyboard. Their column keeps the whole height: each
 * row then glides to its place by itself, and the field stands still while a ticket grows over it.
 */
export function LineFrame({ progress, flown, isLeaving, onClose, onStrayTap, children }: Props) {
  const palette = useThemeColor();
  const { top, bottom } = useSafeAreaInsets();
  const keyboardInset = useKeyboardInset();
  const isNew = useIsNew();

  const dimming = useAnimatedStyle(() => ({ opacity: progress.get() }));
  const rising = useAnimatedStyle(() => {
    const risen = flown.get() > 0 ? 1 : progress.get();
    return {
      opacity: interpolate(risen, [0, 0.6], [0, 1], 'clamp'),
      transform: [{ translateY: RISE * (1 - risen) }],
    };
  });
  const room = {
    paddingTop: top + spacing.sm,
    paddingBottom: barBottomInset(bottom) + keyboardInset,
  };

  return (
    <>
      <Animated.View
        style={[StyleSheet.absoluteFill, { backgroundColor: palette.scrim }, dimming]}
      />
      <Press
        accessibilityRole="button"
        accessibilityLabel="Закрыть"
        // Keyboards have Escape, and all who don't tap have the round button.
        tabIndex={-1}
        importantForAccessibility="no"
        onPress={onClose}
        style={[StyleSheet.absoluteFill, noRing]}
      />
      <Animated.View pointerEvents="box-none" style={[styles.column, room, rising]}>
        {children}
      </Animated.View>
      {(isNew || isLeaving) && (
        <View
          aria-hidden
          onStartShouldSetResponder={() => true}
          onResponderRelease={isLeaving ? undefined : onStrayTap}
          style={StyleSheet.absoluteFill}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  column: {
    flex: 1,
    alignSelf: 'center',
    width: '100%',
    maxWidth: COLUMN_MAX,
    justifyContent: 'flex-end',
    gap: 10,
    paddingHorizontal: spacing.md,
  },
});
