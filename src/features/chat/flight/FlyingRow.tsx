/*
 * Draws one copy of a card on its way to the button. A shared value runs from 0 to 1 after the
 * mount, and `poseAt` turns it into the place, size, tilt and opacity of each frame. The row
 * doesn't report its end: `createFlights` removes it with its own timer.
 */
import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { fontFamily, radius, shadows, useThemeColor } from '@/design';
import { CheckIcon } from '@/design/icons';
import type { Flight } from './createFlights';
import { FLIGHT_MS, poseAt } from './path';

/**
 * The duration must equal that of the removal timer, or the copy would vanish before it has faded,
 * or stay after it.
 */
const FLIGHT = { duration: FLIGHT_MS, easing: Easing.inOut(Easing.cubic) };

export function FlyingRow({ from, to, label }: Omit<Flight, 'key'>) {
  const palette = useThemeColor();
  const progress = useSharedValue(0);

  useEffect(() => {
    progress.set(withTiming(1, FLIGHT));
  }, [progress]);

  // This runs on the UI thread, which is why `poseAt` is marked as a worklet. The translation
  // precedes the scale, so the offsets aren't shrunk along with the copy.
  const flying = useAnimatedStyle(() => {
    const { x, y, scale, degrees, opacity } = poseAt(progress.get(), from, to);
    return {
      opacity,
      transform: [{ translateX: x }, { translateY: y }, { scale }, { rotate: `${degrees}deg` }],
    };
  });
  // The pose is an offset from this place, so at progress 0 the copy lies exactly over its card.
  const place = { left: from.x, top: from.y, width: from.width, height: from.height };

  return (
    <Animated.View
      testID="flying-row"
      style={[styles.row, place, { backgroundColor: palette.surface }, flying]}
    >
      <View style={[styles.disc, { backgroundColor: palette.success }]}>
        <CheckIcon size={16} color={palette.labelContrast} />
      </View>
      <Text numberOfLines={1} style={[styles.label, { color: palette.label }]}>
        {label}
      </Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  row: {
    position: 'absolute',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 14,
    borderRadius: radius.card,
    ...shadows.raised,
  },
  disc: { width: 28, height: 28, borderRadius: 14, alignItems: 'center', justifyContent: 'center' },
  label: { flexShrink: 1, fontSize: 15, lineHeight: 20, fontFamily: fontFamily.textHeavy },
});
