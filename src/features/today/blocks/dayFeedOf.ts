import type { CalendarEntry } from '@/contracts/calendar';
import { isAllDayEvent } from '@/time/recordTiming';

/** What has its hour, and what may happen at any. */
export function dayFeedOf(entries: readonly CalendarEntry[], timeZone: string) {
  const hasHour = (entry: CalendarEntry) =>
    entry.startsAt !== null && !isAllDayEvent(entry, timeZone);
  return {
    timed: entries.filter(hasHour),
    anytime: entries.filter((entry) => !hasHour(entry)),
  };
}
