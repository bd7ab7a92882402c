import { useNavigation } from 'expo-router';
import { type ReactNode, useState } from 'react';
import { CurrentScreen } from '@/data/cache/onScreen';

/** Around a screen: lets its queries rest while another covers it. */
export function CurrentScreenProvider({ children }: { children: ReactNode }) {
  const navigation = useNavigation();
  // For good: another value would draw anew whatever asks for something.
  const [screen] = useState(() => ({ isInFront: () => navigation.isFocused() }));
  return <CurrentScreen value={screen}>{children}</CurrentScreen>;
}
