import { type ReactNode, useEffect } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useMotionReduced } from '@/design';

type Props = { duration: number; style?: StyleProp<ViewStyle>; children: ReactNode };

/**
 * For parts that open inside a form. An entering animation would hide its view until it starts, and
 * browsers don't focus hidden fields.
 */
export function FadeIn({ duration, style, children }: Props) {
  const still = useMotionReduced();
  const opacity = useSharedValue(still ? 1 : 0);
  const fade = useAnimatedStyle(() => ({ opacity: opacity.get() }));

  useEffect(() => {
    opacity.set(withTiming(1, { duration }));
  }, [opacity, duration]);

  return <Animated.View style={[style, fade]}>{children}</Animated.View>;
}
