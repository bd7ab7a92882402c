import { type ReactNode, useState } from 'react';
import {
  type GestureResponderEvent,
  Pressable,
  type PressableProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import Animated, { makeMutable, type SharedValue, withSpring } from 'react-native-reanimated';
import { motion, useMotionReduced } from '@/design';
import { haptics } from './haptics';
import { TouchMargin } from './TouchMargin';

const AnimatedPressable = Animated.createAnimatedComponent(Pressable);

/**
 * A touched control gives way a little. With reduced motion it does so at once, without a spring.
 * What moves it is made at the first touch: of a list's thousand rows hardly one is ever touched.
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
