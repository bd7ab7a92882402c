import { useState } from 'react';
import type { CalendarEntry } from '@/contracts/calendar';
import { useCalendarEvents } from '@/data/records/calendar';
import { railRange } from '@/time/recordForm/busy';
import type { WallDate } from '@/time/wallDate';

const NOTHING_KNOWN: CalendarEntry[] = [];

/**
 * The family's next two weeks, for busy days and clashes. They stay the same two weeks while the
 * form is open, and a form works without them.
 */
export function useFamilyWindow(today: WallDate, timeZone: string): CalendarEntry[] {
  const [{ from, to }] = useState(() => railRange(today, timeZone));
  return useCalendarEvents(from, to).data ?? NOTHING_KNOWN;
}
