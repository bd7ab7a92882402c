import { useState } from 'react';
import type { CalendarEntry } from '@/contracts/calendar';
import { useCalendarEvents } from '@/data/records/calendar';
import { railRange } from '@/time/recordForm/busy';
import type { WallDate } from '@/time/wallDate';

const NOTHING_KNOWN: CalendarEntry[] = [];

/**
 * The family's records of the next two weeks, for busy days and clashes. The dates stay the same
 * while the form is open, and the form works without the records.
 */
export function useFamilyWindow(today: WallDate, timeZone: string): CalendarEntry[] {
  const [{ from, to }] = useState(() => railRange(today, timeZone));
  return useCalendarEvents(from, to).data ?? NOTHING_KNOWN;
}
