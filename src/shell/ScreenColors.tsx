import { useIsFocused } from 'expo-router';
import { type ReactNode, useDeferredValue } from 'react';
import { AppearanceContext, useAppearance } from '@/design';

/**
 * Another theme redraws everything. The screen in front changes under the finger; those that it
 * covers follow when there is time.
 */
export function ScreenColors({ children }: { children: ReactNode }) {
  const isInFront = useIsFocused();
  const now = useAppearance();
  const soon = useDeferredValue(now);
  return <AppearanceContext value={isInFront ? now : soon}>{children}</AppearanceContext>;
}
