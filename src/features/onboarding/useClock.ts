/*
 * Makes a clock that stands at `start` with no runs yet.
 */
import { useSharedValue } from 'react-native-reanimated';
import type { Clock, Run } from './clock';

export function useClock(start: number): Clock {
  return { now: useSharedValue(start), runs: useSharedValue<readonly Run[]>([]) };
}
