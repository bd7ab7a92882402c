/*
 * Draws a thin line that shrinks evenly from full width to nothing in `ms` milliseconds. It only
 * shows the time: the timer that closes the toast is in `ToastShell`, which passes the same length
 * and a new key for each state, so that the line starts full again.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { radius, useThemeColor } from '@/design';

/** How much of the toast's time is left. */
export function LifeBar({ ms }: { ms: number }) {
  const { label } = useThemeColor();
  const left = useSharedValue(1);
  // Scaling works from the left edge set in the styles, so the line shortens from the right.
  const shrinking = useAnimatedStyle(() => ({ transform: [{ scaleX: left.get() }] }));

  useEffect(() => {
    left.set(withTiming(0, { duration: ms, easing: Easing.linear }));
  }, [left, ms]);

  return (
    <View pointerEvents="none" style={styles.track}>
      <Animated.View style={[styles.fill, { backgroundColor: label }, shrinking]} />
    </View>
  );
}

const styles = StyleSheet.create({
  track: {
    position: 'absolute',
    left: 20,
    right: 20,
    bottom: 6,
    height: 2,
    borderRadius: radius.full,
    overflow: 'hidden',
  },
  fill: { flex: 1, opacity: 0.18, transformOrigin: 'left' },
});
