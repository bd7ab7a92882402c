import { useSyncExternalStore } from 'react';
import { deviceTimezone, OWN_CLOCKS } from '@/contracts/rules/timezone';
import { MS_PER_MINUTE } from '@/contracts/rules/zonedTime';
import { onAppActiveChange } from '../platform/appState';
import { afterFirstPicture, isFirstPictureDrawn } from './firstPicture';

/**
 * The phone's time zone. All days and hours go by it: those of Today and the calendar, of the line
 * and its ticket, of cards, reminders and the assistant's answers. Only a whole day stays the day of
 * the zone that it was written for (`standsIn`). The member's own zone, also one chosen by hand, is
 * for the service: there it reads messages by it, and knows when their morning is.
 *
 * Renders again when the phone has come to another zone.
 */
export const useZoneHere = (): string => useSyncExternalStore(watchZone, zoneHere, zoneHere);

/**
 * The first question about a named zone makes the engine read all it knows of them. That takes
 * longer than to render a screen, so the first one does with the phone's own clocks, and renders
 * again with the name: only that can tell which days are another zone's.
 */
const zoneHere = () => (isFirstPictureDrawn() ? deviceTimezone() : OWN_CLOCKS);

/** No event tells of a new zone. */
function watchZone(look: () => void) {
  const stopWaiting = afterFirstPicture(look);
  const timer = setInterval(look, MS_PER_MINUTE);
  const stopWatching = onAppActiveChange(look);
  return () => {
    stopWaiting();
    clearInterval(timer);
    stopWatching();
  };
}
