import { calmLayout, useMotionReduced } from '@/design';

/** The glide of containers whose content grows or shrinks; none while motion is reduced. */
export function useKitLayout() {
  return useMotionReduced() ? undefined : calmLayout();
}
