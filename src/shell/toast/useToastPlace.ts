import { useSegments } from 'expo-router';
import { useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { spacing } from '@/design';
import { tabBarTop } from '@/ui/barMetrics';
import { useFootTop } from '@/ui/screen/Foot';
import { useIsToastAtTop } from '@/ui/screen/toastsAtTop';

const GAP = 12;

/**
 * Above the tab bar or a screen's bottom bar (`Foot`), otherwise at the bottom. While the composer is
 * open, its ticket and the keyboard need that place.
 */
export function useToastPlace(id: number | undefined) {
  const { height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const footTop = useFootTop();
  const [route] = useSegments() as string[];
  const isAtTop = useIsToastAtTop(id);

  if (route === '(tabs)') {
    if (isAtTop) return { top: top + spacing.sm };
    return { bottom: tabBarTop(bottom) + GAP };
  }
  return { bottom: (footTop === null ? bottom : height - footTop) + GAP };
}
