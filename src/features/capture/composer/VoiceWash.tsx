/*
 * Plays one animation on mount: a circle stretches sideways while it fades out.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { radius, useThemeColor } from '@/design';
import { BAR_HEIGHT } from '@/ui/barMetrics';

const SIZE = 44;
/**
 * At half way, wash is 0.5: opacity 0.5 and scaleX 7, so 308 wide. At the end it is 572 wide and
 * invisible.
 */
const SPREAD = { duration: 420, easing: Easing.out(Easing.quad) };

/** A flash that spreads over the field from where its microphone stood. */
export function VoiceWash() {
  const { accent } = useThemeColor();
  const wash = useSharedValue(0);
  const spreading = useAnimatedStyle(() => ({
    opacity: 1 - wash.get(),
    transform: [{ scaleX: 1 + 12 * wash.get() }],
  }));

  useEffect(() => wash.set(withTiming(1, SPREAD)), [wash]);

  return (
    <Animated.View
      pointerEvents="none"
      style={[styles.wash, { backgroundColor: accent }, spreading]}
    />
  );
}

/**
 * The top offset centres the circle in a parent of BAR_HEIGHT.
 */
const styles = StyleSheet.create({
  wash: {
    position: 'absolute',
    top: (BAR_HEIGHT - SIZE) / 2,
    right: 52,
    width: SIZE,
    height: SIZE,
    borderRadius: radius.full,
  },
});
