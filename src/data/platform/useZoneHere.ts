import { deviceTimezone, OWN_CLOCKS } from '@/contracts/rules/timezone';
import { useFirstPictureDrawn } from '../stores/firstPicture';

/**
 * The zone around the phone, which may not be the member's. Ask anew with every minute: a
 * traveller's is another.
 *
 * The first question about a named zone makes the engine read all it knows of them. That takes
 * longer than to draw a screen, so the first one does with the phone's own clocks, and is drawn
 * again with the name: only that can tell which days are another zone's.
 */
export const useZoneHere = (_now: Date): string =>
  useFirstPictureDrawn() ? deviceTimezone() : OWN_CLOCKS;
