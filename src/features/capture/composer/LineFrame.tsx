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
import { useToastHeight } from '@/ui/screen/toastsAtTop';

const RISE = 18;
const GAP = 10;

type Props = {
  progress: SharedValue<number>;
  /** Above 0 while a ticket flies to its tab: it must not fade and sink with the other rows. */
  flown: SharedValue<number>;
  isLeaving: boolean;
  onClose: () => void;
  /** The second half of the double tap that opened the composer has blurred its field. */
  onStrayTap: () => void;
  children: ReactNode;
};

/**
 * The composer's scrim, and its rows above the keyboard. Their column keeps its full height, so
 * that each row moves on its own, and the field stays still while a ticket grows above it.
 */
export function LineFrame({ progress, flown, isLeaving, onClose, onStrayTap, children }: Props) {
  const palette = useThemeColor();
  const { top, bottom } = useSafeAreaInsets();
  const keyboardInset = useKeyboardInset();
  const isNew = useIsNew();
  const toastHeight = useToastHeight();

  const dimming = useAnimatedStyle(() => ({ opacity: progress.get() }));
  const rising = useAnimatedStyle(() => {
    const risen = flown.get() > 0 ? 1 : progress.get();
    return {
      opacity: interpolate(risen, [0, 0.6], [0, 1], 'clamp'),
      transform: [{ translateY: RISE * (1 - risen) }],
    };
  });
  const room = {
    paddingTop: top + spacing.sm + (toastHeight && toastHeight + GAP),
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
        // Keyboards have Escape, and screen readers the round button.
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
    gap: GAP,
    paddingHorizontal: spacing.md,
  },
});
