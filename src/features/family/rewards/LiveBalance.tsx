import { useCountUp } from '@/ui/rewards/motion/useCountUp';
import { StarBadge } from '@/ui/rewards/StarBadge';

/** A child's stars, which climb to each new count. */
export function LiveBalance({ stars }: { stars: number }) {
  return <StarBadge size="large" count={useCountUp(stars)} />;
}
