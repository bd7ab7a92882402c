import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { calmEnter, motion, useMotionReduced } from '@/design';
import { useKitLayout } from '@/ui/sheet/kit/useKitLayout';
import { useEntryStage } from '@/ui/stage/EntryStageTheme';

type Props = {
  /** Its position among the blocks that appear one after another. */
  index?: number;
  /** Animates later changes of position and size. */
  layout?: boolean;
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
};

const { stepMs, maxSteps } = motion.stagger;
const onPage = (index: number) => calmEnter(Math.min(index, maxSteps) * stepMs);
const onStage = (index: number) => calmEnter(index * 60).duration(280);

/** A block of a screen that appears with an animation. On the entry stage, `layout` is ignored. */
export function Appear({ index = 0, layout = true, children, style }: Props) {
  const still = useMotionReduced();
  const glide = useKitLayout();
  const isOnStage = useEntryStage();
  const enter = isOnStage ? onStage : onPage;
  return (
    // Always the same component: the switch for reduced motion is inside one, and a remount would
    // take its focus and whatever is typed around it.
    <Animated.View
      entering={still ? undefined : enter(index)}
      layout={layout && !isOnStage ? glide : undefined}
      style={style}
    >
      {children}
    </Animated.View>
  );
}
