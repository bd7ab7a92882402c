import { useIsFocused } from 'expo-router';
import { type ReactNode, useDeferredValue } from 'react';
import { AppearanceContext, useAppearance } from '@/design';

/**
 * A new theme re-renders every component. The screen in front does so at once, covered ones with a
 * lower priority.
 */
export function ScreenColors({ children }: { children: ReactNode }) {
  const isInFront = useIsFocused();
  const now = useAppearance();
  const soon = useDeferredValue(now);
  return <AppearanceContext value={isInFront ? now : soon}>{children}</AppearanceContext>;
}
