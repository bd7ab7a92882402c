import type { ReactNode } from 'react';
import Animated from 'react-native-reanimated';
import { calmTurn, useMotionReduced } from '@/design';

type Props = { from?: 'left' | 'right'; children: ReactNode };

/** One question of a form with several. It slides in on mount, so each needs its own `key`. */
export function TurnIn({ from = 'right', children }: Props) {
  const still = useMotionReduced();
  return <Animated.View entering={still ? undefined : calmTurn(from)}>{children}</Animated.View>;
}
