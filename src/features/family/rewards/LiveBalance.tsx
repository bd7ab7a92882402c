import { useCountUp } from '@/ui/rewards/motion/useCountUp';
import { StarBadge } from '@/ui/rewards/StarBadge';

/** A child's stars, which climb to each new count. */
export function LiveBalance({ stars, small }: { stars: number; small?: boolean }) {
  return <StarBadge size={small ? 'small' : 'large'} count={useCountUp(stars)} />;
}
