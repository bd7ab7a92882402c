import { useState } from 'react';
import { MS_PER_DAY } from '@/contracts/rules/zonedTime';
import { useCalendarEvents } from '@/data/records/calendar';
import { timeOfInstant } from '@/time/recordForm/wallTime';
import { type FrequentRecord, frequentRecords } from '../phrase/frequent';

// Together within the 62 days that the service lists at once.
const DAYS_BACK = 42;
const DAYS_AHEAD = 14;

function weeksAroundNow() {
  const now = Date.now();
  return {
    from: new Date(now - DAYS_BACK * MS_PER_DAY),
    to: new Date(now + DAYS_AHEAD * MS_PER_DAY),
  };
}

/** What an empty line suggests filing again. */
export function useFrequentRecords(timeZone: string): FrequentRecord[] {
  const [{ from, to }] = useState(weeksAroundNow);
  const { data: records } = useCalendarEvents(from, to);
  return frequentRecords(records ?? [], (instant) => timeOfInstant(instant, timeZone));
}
