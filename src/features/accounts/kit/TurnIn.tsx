import type { ReactNode } from 'react';
import Animated from 'react-native-reanimated';
import { calmTurn, useMotionReduced } from '@/design';

type Props = { from?: 'left' | 'right'; children: ReactNode };

/** One question of a form with several. Give each its own `key`, and it comes in when its turn is. */
export function TurnIn({ from = 'right', children }: Props) {
  const still = useMotionReduced();
  return <Animated.View entering={still ? undefined : calmTurn(from)}>{children}</Animated.View>;
}
