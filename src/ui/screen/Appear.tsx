import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { calmEnter, motion, useMotionReduced } from '@/design';
import { useKitLayout } from '@/ui/sheet/kit/useKitLayout';
import { useEntryStage } from '@/ui/stage/EntryStageTheme';

type Props = {
  /** Its place among those that come in one after another. */
  index?: number;
  /** Glide when the place or size changes later on. */
  layout?: boolean;
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
};

const { stepMs, maxSteps } = motion.stagger;
const onPage = (index: number) => calmEnter(Math.min(index, maxSteps) * stepMs);
const onStage = (index: number) => calmEnter(index * 60).duration(280);

/** One of the blocks of a screen. On the stage they come in more slowly, and don't glide. */
export function Appear({ index = 0, layout = true, children, style }: Props) {
  const still = useMotionReduced();
  const glide = useKitLayout();
  const isOnStage = useEntryStage();
  const enter = isOnStage ? onStage : onPage;
  return (
    // The same view either way: the switch for less motion stands in one itself, and another view
    // would take its focus and whatever is typed around it.
    <Animated.View
      entering={still ? undefined : enter(index)}
      layout={layout && !isOnStage ? glide : undefined}
      style={style}
    >
      {children}
    </Animated.View>
  );
}
