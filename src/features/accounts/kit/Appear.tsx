import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { calmEnter, useMotionReduced } from '@/design';

type Props = {
  /** Its place among the blocks of a screen, which come in one after another. */
  step?: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

export function Appear({ step = 0, style, children }: Props) {
  const still = useMotionReduced();
  if (still) return <View style={style}>{children}</View>;
  return (
    <Animated.View entering={calmEnter(step * 60).duration(280)} style={style}>
      {children}
    </Animated.View>
  );
}
