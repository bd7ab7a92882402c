/*
 * Loads the records of a span of days, filters them by who, and files them by day together with
 * their conflicts.
 */
import type { CalendarEntry } from '@/contracts/calendar';
import { useKnownEvents } from '@/data/records/knownEvents';
import { findConflicts, standsIn } from '@/time/recordTiming';
import { bucketByDay, type InstantRange } from '@/time/wallDate';
import { type Buckets, visibleEntries } from './model/days';
import { type DaySpan, instantsOf } from './model/spans';

export type FiledDays = { buckets: Buckets; conflicts: ReadonlySet<string> };

/**
 * One shared instance, so its map and set must not be changed.
 */
export const NOTHING_FILED: FiledDays = { buckets: new Map(), conflicts: new Set() };

/** The filtered records by day. Null until they have loaded. */
export function useFiledDays({ first, end }: DaySpan, who: string, timeZone: string) {
  // The same period bounds both the query and the buckets.
  const period = instantsOf({ first, end }, { timeZone });
  const records = useKnownEvents(period);
  return records ? fileByDay(records, who, timeZone, period) : null;
}

function fileByDay(
  records: readonly CalendarEntry[],
  who: string,
  timeZone: string,
  period: InstantRange,
): FiledDays {
  // Conflicts are sought among the filtered records only: a clash with a hidden one isn't
  // reported.
  const visible = visibleEntries(records, who);
  return {
    buckets: bucketByDay(visible, { timeZone }, period, (record) => standsIn(record, timeZone)),
    conflicts: findConflicts(visible, timeZone),
  };
}
