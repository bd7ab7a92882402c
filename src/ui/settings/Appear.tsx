import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { calmEnter, motion, useMotionReduced } from '@/design';
import { useKitLayout } from '@/ui/sheet/kit';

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
  const glide = useKitLayout();
  const { stepMs, maxSteps } = motion.stagger;
  return (
    // The same view either way: the switch for less motion stands in one itself, and another view
    // would take its focus and whatever is typed around it.
    <Animated.View
      entering={still ? undefined : calmEnter(Math.min(index, maxSteps) * stepMs)}
      layout={layout ? glide : undefined}
      style={style}
    >
      {children}
    </Animated.View>
  );
}
