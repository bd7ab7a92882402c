import type { CalendarEntry } from '@/contracts/calendar';
import { isAllDayEvent } from '@/time/recordTiming';

/** Separates records with a time of day from those without one. */
export function dayFeedOf(entries: readonly CalendarEntry[], timeZone: string) {
  const hasHour = (entry: CalendarEntry) =>
    entry.startsAt !== null && !isAllDayEvent(entry, timeZone);
  return {
    timed: entries.filter(hasHour),
    anytime: entries.filter((entry) => !hasHour(entry)),
  };
}
