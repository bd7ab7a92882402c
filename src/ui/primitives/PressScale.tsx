import type { ReactNode } from 'react';
import {
  type GestureResponderEvent,
  Pressable,
  type PressableProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { motion, useMotionReduced } from '@/design';
import { haptics } from './haptics';
import { TouchMargin } from './TouchMargin';

const AnimatedPressable = Animated.createAnimatedComponent(Pressable);

/** A touched control gives way a little. With reduced motion it does so at once, without a spring. */
export function usePressScale(to: number) {
  const scale = useSharedValue(1);
  const still = useMotionReduced();
  const pressStyle = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));

  const move = (target: number) => scale.set(still ? target : withSpring(target, motion.press));

  return {
    pressStyle,
    pressHandlers: { onPressIn: () => move(to), onPressOut: () => move(1) },
  };
}

export type PressScaleProps = Omit<PressableProps, 'style' | 'children'> & {
  /** How small it gets under the finger. */
  to?: number;
  haptic?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

export function PressScale({
  to = 0.97,
  haptic = false,
  onPressIn,
  onPressOut,
  style,
  children,
  ...rest
}: PressScaleProps) {
  const { pressStyle, pressHandlers } = usePressScale(to);

  const pressIn = (event: GestureResponderEvent) => {
    pressHandlers.onPressIn();
    if (haptic) haptics.tap();
    onPressIn?.(event);
  };
  const pressOut = (event: GestureResponderEvent) => {
    pressHandlers.onPressOut();
    onPressOut?.(event);
  };

  return (
    <AnimatedPressable
      {...rest}
      onPressIn={pressIn}
      onPressOut={pressOut}
      style={[style, pressStyle]}
    >
      {children}
      {rest.hitSlop ? <TouchMargin hitSlop={rest.hitSlop} /> : null}
    </AnimatedPressable>
  );
}
