import { useEffect } from 'react';
import {
  type DimensionValue,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { radius, shadows, spacing, useMotionReduced, useThemeColor } from '@/design';

type BlockProps = {
  width?: DimensionValue;
  height: DimensionValue;
  borderRadius?: number;
  style?: StyleProp<ViewStyle>;
};

/**
 * Without a `width` the layout decides, as for the middle block of a row, which gets `flex: 1`.
 * `style` comes last, so it can override the colour and the size.
 */
export function SkeletonBlock({ width, height, borderRadius = radius.full, style }: BlockProps) {
  const { separator } = useThemeColor();
  return <View style={[{ width, height, borderRadius, backgroundColor: separator }, style]} />;
}

type ListProps = { rows?: number; variant?: 'row' | 'card'; style?: StyleProp<ViewStyle> };

const BREATH = { duration: 800, easing: Easing.inOut(Easing.quad) };

/** A placeholder that pulses while a list loads. */
export function SkeletonList({ rows = 3, variant = 'row', style }: ListProps) {
  const { surface } = useThemeColor();
  const still = useMotionReduced();
  const opacity = useSharedValue(1);

  useEffect(() => {
    if (still) return;
    // -1 repeats without end and `true` reverses every other run: from 1 to 0.5 in 800 ms, then
    // back in another 800, with no jump between.
    opacity.set(withRepeat(withTiming(0.5, BREATH), -1, true));
    // An endless animation has to be cancelled by hand. The reset matters when motion becomes
    // reduced during a pulse: otherwise the list would stay at, say, 0.7.
    return () => {
      cancelAnimation(opacity);
      opacity.set(1);
    };
  }, [still, opacity]);

  const breathing = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  // The order counts: `card` follows `ghost`, so its wider gap replaces the 10 of a plain row.
  const ghost = [styles.ghost, variant === 'card' && styles.card, { backgroundColor: surface }];

  return (
    <Animated.View
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel="Загрузка"
      style={[styles.list, breathing, style]}
    >
      {Array.from({ length: rows }, (_, row) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the placeholder rows are all alike.
        <View key={row} style={ghost}>
          {variant === 'card' ? <CardBlocks /> : <RowBlocks />}
        </View>
      ))}
    </Animated.View>
  );
}

const RowBlocks = () => (
  <>
    <SkeletonBlock width={24} height={24} />
    <SkeletonBlock height={14} style={styles.rest} />
    <SkeletonBlock width={24} height={24} />
  </>
);

/**
 * The time column is 52 wide and the text column takes the rest, so the percentages are shares of
 * that rest and not of the whole card.
 */
const CardBlocks = () => (
  <>
    <View style={styles.time}>
      <SkeletonBlock width={48} height={20} />
      <SkeletonBlock width={32} height={10} />
    </View>
    <View style={styles.texts}>
      <SkeletonBlock width="70%" height={16} />
      <SkeletonBlock width="45%" height={12} />
    </View>
  </>
);

const styles = StyleSheet.create({
  list: { gap: spacing.sm },
  ghost: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    padding: spacing.md,
    borderRadius: radius.card,
    ...shadows.card,
  },
  card: { minHeight: 84, gap: spacing.md },
  rest: { flex: 1 },
  time: { width: 52, gap: 6 },
  texts: { flex: 1, gap: 8 },
});
