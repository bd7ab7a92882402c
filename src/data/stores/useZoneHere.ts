import { useSyncExternalStore } from 'react';
import { deviceTimezone, OWN_CLOCKS } from '@/contracts/rules/timezone';
import { MS_PER_MINUTE } from '@/contracts/rules/zonedTime';
import { onAppActiveChange } from '../platform/appState';
import { afterFirstPaint, isFirstPaintDone } from './firstPaint';

/**
 * The phone's time zone, in which all days and times are shown. Only an all-day record keeps the
 * day of the zone for which it was written (`standsIn`). The member's own zone, even one chosen by
 * hand, is for the service: it reads messages by it and knows when their morning is.
 *
 * Re-renders when the phone's time zone changes.
 */
export const useZoneHere = (): string => useSyncExternalStore(watchZone, zoneHere, zoneHere);

/**
 * The first use of a named time zone makes the engine load all of them, which takes longer than
 * rendering a screen. So the first render uses the phone's local time, and the next one the name:
 * only that can tell which days are from another zone.
 */
const zoneHere = () => (isFirstPaintDone() ? deviceTimezone() : OWN_CLOCKS);

/** There is no event for a new time zone, so it is polled. */
function watchZone(look: () => void) {
  const stopWaiting = afterFirstPaint(look);
  const timer = setInterval(look, MS_PER_MINUTE);
  const stopWatching = onAppActiveChange(look);
  return () => {
    stopWaiting();
    clearInterval(timer);
    stopWatching();
  };
}
