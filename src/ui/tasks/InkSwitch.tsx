/*
 * Splits a switch into its look and its behaviour. `InkSwitchView` turns `value` into a progress
 * from 0 to 1, which moves the thumb and colours the track together. `InkSwitch` wraps it in a
 * pressable with the switch role and reports the opposite of the current value, but stores nothing
 * itself.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { radius, shadows, useMotionReduced, useThemeColor } from '@/design';
import { pressBySpace } from '@/ui/pressBySpace';
import { haptics } from '@/ui/primitives/haptics';
import { Press } from '@/ui/primitives/Press';

const SWITCH = { width: 52, height: 32, thumb: 26, pad: 3 };
/**
 * The way from one padding to the other: 52 - 26 - 2 * 3 = 20. The thumb's left edge goes from 3
 * to 23, which leaves 3 on the right, too.
 */
const TRAVEL = SWITCH.width - SWITCH.thumb - 2 * SWITCH.pad;

type ViewProps = { value: boolean; disabled?: boolean };

/** Only the look of the switch, for rows that are pressed as a whole. */
export function InkSwitchView({ value, disabled = false }: ViewProps) {
  const { chevron, ink, surface } = useThemeColor();
  const still = useMotionReduced();
  const target = value ? 1 : 0;
  // Starts at the current value, so a switch that mounts turned on doesn't slide there first.
  const progress = useSharedValue(target);

  // Follows `value` alone, so a change made elsewhere moves the thumb just like a press does.
  useEffect(() => {
    progress.set(still ? target : withTiming(target, { duration: 180 }));
  }, [target, still, progress]);

  const trackStyle = useAnimatedStyle(() => ({
    backgroundColor: interpolateColor(progress.get(), [0, 1], [chevron, ink]),
  }));
  const thumbStyle = useAnimatedStyle(() => ({
    transform: [{ translateX: progress.get() * TRAVEL }],
  }));

  return (
    <View style={disabled && styles.disabled}>
      <Animated.View style={[styles.track, trackStyle]}>
        <Animated.View style={[styles.thumb, { backgroundColor: surface }, thumbStyle]} />
      </Animated.View>
    </View>
  );
}

type Props = ViewProps & {
  onValueChange: (value: boolean) => void;
  accessibilityLabel?: string;
  accessibilityHint?: string;
};

/** A controlled switch: it moves only when the parent passes the new value. */
export function InkSwitch({ value, onValueChange, disabled = false, ...words }: Props) {
  // Asks for the opposite of the last rendered `value`. If the parent keeps the old one, the
  // haptic is felt but the thumb stays put.
  const toggle = () => {
    haptics.selection();
    onValueChange(!value);
  };

  // The press and the space key share `toggle`, so both give the haptic. The key's props are left
  // out while the switch is disabled. `words` holds just the accessibility label and hint.
  return (
    <Press
      accessibilityRole="switch"
      aria-checked={value}
      {...words}
      disabled={disabled}
      hitSlop={{ top: 8, bottom: 8, left: 6, right: 6 }}
      onPress={toggle}
      {...(!disabled && pressBySpace(toggle))}
    >
      <InkSwitchView value={value} disabled={disabled} />
    </Press>
  );
}

const styles = StyleSheet.create({
  disabled: { opacity: 0.5 },
  track: {
    width: SWITCH.width,
    height: SWITCH.height,
    borderRadius: radius.full,
    justifyContent: 'center',
    alignItems: 'flex-start',
  },
  thumb: {
    width: SWITCH.thumb,
    height: SWITCH.thumb,
    borderRadius: radius.full,
    marginLeft: SWITCH.pad,
    ...shadows.segThumb,
  },
});
