import { useEased } from '@/ui/motion/useLevel';

const FILL_MS = 420;

/** How full a ring or a bar is, from 0 to 1. Animates to each new share. */
export const useGoalFill = (share: number) => useEased(Math.min(Math.max(share, 0), 1), FILL_MS);
