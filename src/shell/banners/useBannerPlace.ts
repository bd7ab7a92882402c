import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { spacing } from '@/design';
import { tabBarTop } from '@/ui/barMetrics';

/** Over the tabs, just above their bar. */
export function useBannerPlace() {
  const { bottom } = useSafeAreaInsets();
  return {
    position: 'absolute',
    left: spacing.md,
    right: spacing.md,
    bottom: tabBarTop(bottom) + spacing.sm,
  } as const;
}
