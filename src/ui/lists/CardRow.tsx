import type { ReactNode } from 'react';
import Animated from 'react-native-reanimated';
import { useThemeColor } from '@/design';
import { useKitLayout } from '@/ui/sheet/kit/useKitLayout';
import { MotionRow } from './MotionRow';
import type { RowPhase } from './shownRows';

type Props = { phase: RowPhase; place: number; children: ReactNode };

/** A row of a card with a few rows, for `useShownRows`. It slides to its new place. */
export function CardRow({ phase, place, children }: Props) {
  const { surface } = useThemeColor();
  const glide = useKitLayout();
  return (
    <Animated.View layout={glide}>
      {/* Opaque, so that a row on its way to the end covers those that it passes. */}
      <MotionRow phase={phase} place={place} style={{ backgroundColor: surface }}>
        {children}
      </MotionRow>
    </Animated.View>
  );
}
