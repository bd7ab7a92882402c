import type { ReactNode } from 'react';
import Animated, { ZoomOut } from 'react-native-reanimated';
import { calmPop, useMotionReduced } from '@/design';
import { useKitLayout } from '@/ui/sheet/kit/useKitLayout';

/** One of a few chips that wrap: it fades in, shrinks away, and makes room for its neighbours. */
export function MotionChip({ children }: { children: ReactNode }) {
  const still = useMotionReduced();
  const glide = useKitLayout();
  return (
    <Animated.View
      entering={still ? undefined : calmPop()}
      exiting={still ? undefined : ZoomOut.duration(140)}
      layout={glide}
      style={{ maxWidth: '100%' }}
    >
      {children}
    </Animated.View>
  );
}
