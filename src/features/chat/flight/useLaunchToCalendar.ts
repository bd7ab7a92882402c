import { type ComponentRef, use, useEffect, useEffectEvent, useRef } from 'react';
import type { View } from 'react-native';
import { useMotionReduced } from '@/design';
import { FlightsContext } from './CalendarFlightProvider';

/** Time for the result to appear and the list to settle. */
const LAUNCH_MS = 320;

/** Returns the ref for the view from which a copy takes off. Decided once, on mount. */
export function useLaunchToCalendar(id: string, mayFly: boolean, label: string) {
  const flights = use(FlightsContext);
  const still = useMotionReduced();
  const source = useRef<ComponentRef<typeof View>>(null);

  const countDown = useEffectEvent(() => {
    if (!mayFly || !flights?.claim(id)) return;
    const timer = setTimeout(() => {
      source.current?.measureInWindow((x, y, width, height) => {
        if (width > 0) flights.launch({ x, y, width, height }, label, still);
      });
    }, LAUNCH_MS);
    return () => clearTimeout(timer);
  });
  useEffect(() => countDown(), []);

  return source;
}
