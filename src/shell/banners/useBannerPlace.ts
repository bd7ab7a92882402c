/*
 * Computes one absolute position for several banners, which therefore overlap and need a `zIndex`
 * to decide which is in front.
 */
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { spacing } from '@/design';
import { tabBarTop } from '@/ui/barMetrics';

/** Just above the tab bar. */
export function useBannerPlace() {
  const { bottom } = useSafeAreaInsets();
  return {
    position: 'absolute',
    left: spacing.md,
    right: spacing.md,
    bottom: tabBarTop(bottom) + spacing.sm,
  } as const;
}
