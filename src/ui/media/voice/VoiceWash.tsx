import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { radius, useThemeColor } from '@/design';

const SIZE = 44;

type Props = {
  /** From the field's right edge to its microphone. */
  right: number;
  /** By how many of its own widths it grows. */
  reach: number;
  duration: number;
};

/** A flash that spreads over the field from where its microphone stood. */
export function VoiceWash({ right, reach, duration }: Props) {
  const { accent } = useThemeColor();
  const wash = useSharedValue(0);
  const spreading = useAnimatedStyle(() => ({
    opacity: 1 - wash.get(),
    transform: [{ scaleX: 1 + reach * wash.get() }],
  }));

  useEffect(() => {
    wash.set(withTiming(1, { duration, easing: Easing.out(Easing.quad) }));
  }, [wash, duration]);

  return (
    <Animated.View
      pointerEvents="none"
      style={[styles.wash, { right, backgroundColor: accent }, spreading]}
    />
  );
}

const styles = StyleSheet.create({
  wash: {
    position: 'absolute',
    top: '50%',
    marginTop: -SIZE / 2,
    width: SIZE,
    height: SIZE,
    borderRadius: radius.full,
  },
});
