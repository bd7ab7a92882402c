import { useIsFocused } from 'expo-router';
import { useEffect, useState, useSyncExternalStore } from 'react';
import { isAppActive, onAppActiveChange } from '@/data/platform/appState';

/** Ticked rows leave by then: a timer that the phone's sleep has stopped runs out after it. */
const RETURN_MS = 5000;

/** Whether this screen is covered or in the background, or was so until a moment ago. */
export function useIsAway(): boolean {
  const isFocused = useIsFocused();
  const isActive = useSyncExternalStore(onAppActiveChange, isAppActive, isAppActive);
  const isInFront = isFocused && isActive;
  const [isAway, setAway] = useState(!isInFront);
  if (!isInFront && !isAway) setAway(true);

  useEffect(() => {
    if (!isAway || !isInFront) return;
    const timer = setTimeout(() => setAway(false), RETURN_MS);
    return () => clearTimeout(timer);
  }, [isAway, isInFront]);

  return isAway;
}
