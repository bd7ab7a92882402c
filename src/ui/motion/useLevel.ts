import { useEffect } from 'react';
import { useSharedValue, withTiming } from 'react-native-reanimated';
import { useMotionReduced } from '@/design';

/** 0 while off, 1 while on, and all that lies between on the way. */
export function useLevel(isOn: boolean, duration: number) {
  const still = useMotionReduced();
  const target = isOn ? 1 : 0;
  const level = useSharedValue(target);
  useEffect(() => {
    level.set(still ? target : withTiming(target, { duration }));
  }, [target, still, duration, level]);
  return level;
}
