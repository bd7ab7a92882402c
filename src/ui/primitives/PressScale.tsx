import { type ReactNode, useState } from 'react';
import type { GestureResponderEvent, StyleProp, ViewStyle } from 'react-native';
import Animated, { makeMutable, type SharedValue, withSpring } from 'react-native-reanimated';
import { motion, useMotionReduced } from '@/design';
import { haptics } from './haptics';
import { Press, type PressProps } from './Press';
import { TouchMargin } from './TouchMargin';

const AnimatedPress = Animated.createAnimatedComponent(Press);

/**
 * A touched control shrinks a little; with reduced motion at once, without a spring. The shared
 * value is created at the first touch: of a list's thousand rows, hardly one is ever touched.
 */
export function usePressScale(to: number) {
  const [scale, setScale] = useState<SharedValue<number>>();
  const still = useMotionReduced();

  const move = (target: number) => {
    const moved = scale ?? makeMutable(1);
    moved.set(still ? target : withSpring(target, motion.press));
    setScale(moved);
  };

  return {
    pressStyle: scale && { transform: [{ scale }] },
    pressHandlers: { onPressIn: () => move(to), onPressOut: () => move(1) },
  };
}

export type PressScaleProps = Omit<PressProps, 'style' | 'children'> & {
  /** The scale while it is pressed. */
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
    <AnimatedPress {...rest} onPressIn={pressIn} onPressOut={pressOut} style={[style, pressStyle]}>
      {children}
      {rest.hitSlop ? <TouchMargin hitSlop={rest.hitSlop} /> : null}
    </AnimatedPress>
  );
}
