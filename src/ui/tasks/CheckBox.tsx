import { useEffect, useRef } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  Extrapolation,
  interpolate,
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { calmTiming, useMotionReduced, useThemeColor } from '@/design';
import { CheckIcon } from '@/design/icons';

/** The round tick. It takes no touches: what lies around it does. */
export function CheckBox({ done, size = 28 }: { done: boolean; size?: number }) {
  const { surface, success, chevron, onMember } = useThemeColor();
  const still = useMotionReduced();
  const target = done ? 1 : 0;
  const progress = useSharedValue(target);
  const pop = useSharedValue(1);
  const isShown = useRef(false);

  useEffect(() => {
    progress.set(still ? target : withTiming(target, calmTiming));
    // Only a fresh tick is a little joy: neither one from yesterday nor one taken back.
    if (target === 1 && isShown.current && !still) {
      pop.set(withSequence(withTiming(1.22, { duration: 90 }), withTiming(1, calmTiming)));
    }
    isShown.current = true;
  }, [target, still, progress, pop]);

  const boxStyle = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(progress.get(), [0, 1], [surface, success]),
    borderColor: interpolateColor(progress.get(), [0, 1], [chevron, success]),
    transform: [{ scale: pop.get() }],
  }));
  const tickStyle = useAnimatedStyle(() => ({
    opacity: interpolate(progress.get(), [0, 0.4, 1], [0, 0.6, 1], Extrapolation.CLAMP),
    transform: [{ scale: interpolate(progress.get(), [0, 1], [0.3, 1], Extrapolation.CLAMP) }],
  }));

  return (
    <Animated.View
      style={[styles.box, { width: size, height: size, borderRadius: size / 2 }, boxStyle]}
    >
      <Animated.View style={tickStyle}>
        <CheckIcon size={Math.round(size * 0.57)} color={onMember} />
      </Animated.View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  box: { borderWidth: 2.5, alignItems: 'center', justifyContent: 'center' },
});
