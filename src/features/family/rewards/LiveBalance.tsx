import type { ComponentProps } from 'react';
import { useCountUp } from '@/ui/rewards/motion/useCountUp';
import { StarBadge } from '@/ui/rewards/StarBadge';

/** A child's stars, which count up to each new value. */
export function LiveBalance({ count, ...badge }: ComponentProps<typeof StarBadge>) {
  return <StarBadge {...badge} count={useCountUp(count)} />;
}
