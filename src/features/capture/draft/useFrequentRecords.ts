import { useState } from 'react';
import { useCalendarEvents } from '@/data/records/calendar';
import { timeOfInstant } from '@/time/recordForm/wallTime';
import { addWallDays, dayRange, wallOfInstant } from '@/time/wallDate';
import { type FrequentRecord, frequentRecords } from '../phrase/frequent';

// Together within the 62 days that one request can list.
const DAYS_BACK = 42;
const DAYS_AHEAD = 14;

/** Whole days, so that the query is the same, and cached, whenever the composer opens. */
function weeksAroundToday(timeZone: string) {
  const today = wallOfInstant(Date.now(), { timeZone });
  const startOf = (days: number) => dayRange(addWallDays(today, days), { timeZone }).from;
  return { from: startOf(-DAYS_BACK), to: startOf(DAYS_AHEAD) };
}

/** Records that an empty composer suggests adding again. */
export function useFrequentRecords(timeZone: string): FrequentRecord[] {
  const [{ from, to }] = useState(() => weeksAroundToday(timeZone));
  const { data: records } = useCalendarEvents(from, to, { isHabit: true });
  return frequentRecords(records ?? [], (instant) => timeOfInstant(instant, timeZone));
}
