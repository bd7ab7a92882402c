import { useIsFocused } from 'expo-router';
import { useSyncExternalStore } from 'react';
import { isAppActive, onAppActiveChange } from '@/data/platform/appState';

/** Whether this screen is covered or in the background. */
export function useIsAway(): boolean {
  const isFocused = useIsFocused();
  const isActive = useSyncExternalStore(onAppActiveChange, isAppActive, isAppActive);
  return !isFocused || !isActive;
}
