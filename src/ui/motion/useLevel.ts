import { useEffect } from 'react';
import { useSharedValue, withTiming } from 'react-native-reanimated';
import { useMotionReduced } from '@/design';

/** Starts at the target, and animates to each new one. */
export function useEased(target: number, duration: number) {
  const still = useMotionReduced();
  const level = useSharedValue(target);
  useEffect(() => {
    level.set(still ? target : withTiming(target, { duration }));
  }, [target, still, duration, level]);
  return level;
}

/** 0 while off, 1 while on, animated in between. */
export const useLevel = (isOn: boolean, duration: number) => useEased(isOn ? 1 : 0, duration);
