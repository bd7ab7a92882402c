import { useNavigation } from 'expo-router';
import { type ReactNode, useState } from 'react';
import { CurrentScreen } from '@/data/cache/onScreen';

/** Tells a screen's hooks whether it is in front: covered screens don't refetch their queries. */
export function CurrentScreenProvider({ children }: { children: ReactNode }) {
  const navigation = useNavigation();
  // Never changes: a new context value would re-render every component with a query.
  const [screen] = useState(() => ({ isInFront: () => navigation.isFocused() }));
  return <CurrentScreen value={screen}>{children}</CurrentScreen>;
}
