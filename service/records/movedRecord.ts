import {
  addWallDays,
  daysBetween,
  findZonedTime,
  getZonedParts,
  type Instant,
} from '@/contracts/rules/zonedTime';
import { timeOfInstant } from '@/time/recordForm/wallTime';
import { wallDateTimeToUtc, wallFromDayKey } from '@/time/wallDate';
import type { EventRow } from '../store/rows';

/**
 * The record at another start, with the same length. A whole-day record keeps its number of days: a
 * clock change in between must not shorten the last one.
 */
export function movedTo(row: EventRow, start: string): EventRow {
  const { startsAt, endsAt, allDay, timezone } = row;
  if (!startsAt || !endsAt) return { ...row, startsAt: start };
  const days = daysBetween(getZonedParts(startsAt, timezone), getZonedParts(start, timezone));
  const end = getZonedParts(endsAt, timezone);
  const sameClock = allDay && findZonedTime({ ...end, ...addWallDays(end, days) }, timezone);
  const length = Date.parse(endsAt) - Date.parse(startsAt);
  const newEnd = sameClock || new Date(Date.parse(start) + length);
  return { ...row, startsAt: start, endsAt: newEnd.toISOString() };
}

/** The record at its time of day on another day, such as 2025-03-05. */
export function onDay(row: EventRow, day: string): EventRow {
  const { startsAt, timezone } = row;
  if (!startsAt) return row;
  const time = timeOfInstant(startsAt, timezone);
  const start = wallDateTimeToUtc(wallFromDayKey(day), time, timezone);
  return start ? movedTo(row, start.toISOString()) : row;
}

/** The clock time of `time`, on the day of `day`. Null if the clocks skip it. */
export function atTimeOf(time: Instant, day: Instant, zone: string): Date | null {
  const { hour, minute } = getZonedParts(time, zone);
  return findZonedTime({ ...getZonedParts(day, zone), hour, minute }, zone);
}
