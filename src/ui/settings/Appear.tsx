import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { calmEnter, calmLayout, motion, useMotionReduced } from '@/design';

export type AppearProps = {
  /** Its place among those that come in one after another. */
  index?: number;
  /** Glide when the place or size changes later on. */
  layout?: boolean;
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
};

export function Appear({ index = 0, layout = true, children, style }: AppearProps) {
  const still = useMotionReduced();
  if (still) return <View style={style}>{children}</View>;

  const { stepMs, maxSteps } = motion.stagger;
  return (
    <Animated.View
      entering={calmEnter(Math.min(index, maxSteps) * stepMs)}
      layout={layout ? calmLayout() : undefined}
      style={style}
    >
      {children}
    </Animated.View>
  );
}
