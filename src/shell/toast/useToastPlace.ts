import { useSegments } from 'expo-router';
import { useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { tabBarTop } from '@/ui/barMetrics';
import { useFootTop } from '@/ui/screen/Foot';

const GAP = 12;

/** Above the tab bar or a screen's bottom bar (`Foot`), otherwise at the bottom. */
export function useToastPlace() {
  const { height } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const footTop = useFootTop();
  const [route] = useSegments() as string[];

  if (route === '(tabs)') return { bottom: tabBarTop(bottom) + GAP };
  return { bottom: (footTop === null ? bottom : height - footTop) + GAP };
}
