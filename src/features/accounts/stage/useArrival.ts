import { useEffect } from 'react';
import { useSharedValue, withDelay, withTiming } from 'react-native-reanimated';
import { calmTiming, useMotionReduced } from '@/design';

/** Runs from 0 to 1 once, on mount. Later changes of `delay` or reduced motion don't restart it. */
export function useArrival(delay: number) {
  const still = useMotionReduced();
  const progress = useSharedValue(still ? 1 : 0);

  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useEffect(() => {
    if (!still) progress.set(withDelay(delay, withTiming(1, calmTiming)));
  }, [progress]);

  return progress;
}
