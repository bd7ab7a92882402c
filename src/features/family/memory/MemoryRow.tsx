import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { useMotionReduced } from '@/design';
import { ROW_MS } from '@/ui/lists/MotionRow';
import { Divider } from '@/ui/sheet/kit/GroupCard';
import { useKitLayout } from '@/ui/sheet/kit/useKitLayout';
import { MemoryLine, type MemoryLineProps } from './MemoryLine';

/** For a plain card of a few items: adds the divider and the animations of `PageRows`. */
export function MemoryRow({ first, ...line }: MemoryLineProps & { first: boolean }) {
  const still = useMotionReduced();
  const glide = useKitLayout();
  return (
    <Animated.View
      entering={still ? undefined : FadeIn.duration(ROW_MS.entering)}
      exiting={still ? undefined : FadeOut.duration(ROW_MS.leaving)}
      layout={glide}
    >
      {!first && <Divider />}
      <MemoryLine {...line} />
    </Animated.View>
  );
}
