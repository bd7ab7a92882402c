/*
 * Rounds a share to whole percent and shows it as a bar whose width follows an animated value. The
 * same rounded number goes to screen readers.
 */
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { radius, useThemeColor } from '@/design';
import { useGoalFill } from './useGoalFill';

/** How much of a prize is saved up. The text beside it says the same, so Android skips the bar. */
export function GoalBar({ share }: { share: number }) {
  const { track, accent } = useThemeColor();
  // A share of 0.456 becomes 46, and the bar is then filled to 0.46, so what is drawn matches what
  // is read out.
  const percent = Math.round(share * 100);
  const fill = useGoalFill(percent / 100);
  // Reading the value inside the animated style lets the width move without rendering the
  // component again.
  const width = useAnimatedStyle(() => ({ width: `${fill.get() * 100}%` }));

  return (
    <View
      importantForAccessibility="no-hide-descendants"
      accessibilityRole="progressbar"
      accessibilityLabel="Копилка"
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={percent}
      aria-valuetext={`${percent} %`}
      style={[styles.bar, { backgroundColor: track }]}
    >
      <Animated.View style={[styles.fill, { backgroundColor: accent }, width]} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { alignSelf: 'stretch', height: 12, borderRadius: radius.full, overflow: 'hidden' },
  fill: { height: '100%', borderRadius: radius.full },
});
