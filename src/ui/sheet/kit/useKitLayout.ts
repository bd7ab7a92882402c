import { calmLayout, useMotionReduced } from '@/design';

/** The layout animation of containers whose content grows or shrinks; none with reduced motion. */
export function useKitLayout() {
  return useMotionReduced() ? undefined : calmLayout();
}
