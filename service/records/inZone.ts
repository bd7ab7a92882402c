import type { Instant } from '@/contracts/rules/zonedTime';
import { isAllDayEvent, standsIn } from '@/time/recordTiming';
import type { EventRow } from '../store/rows';

const asText = (instant: Instant | null) =>
  instant === null ? null : new Date(instant).toISOString();

/**
 * The record as it is in another time zone. A whole day is the same date for every member: a
 * birthday in Moscow isn't a day earlier in New York.
 */
export function inZone<Row extends Pick<EventRow, 'startsAt' | 'endsAt' | 'allDay' | 'timezone'>>(
  row: Row,
  timezone: string,
): Row {
  const { startsAt, endsAt } = standsIn(row, timezone);
  // Older records lack `allDay`.
  const allDay = isAllDayEvent(row, row.timezone);
  return { ...row, startsAt: asText(startsAt), endsAt: asText(endsAt), allDay, timezone };
}

/** A start that was said in another time zone than the record's. A whole day stays the day said. */
export const startFor = (
  { timezone }: EventRow,
  said: { startsAt: string | null; allDay: boolean; timezone: string },
) => inZone({ ...said, endsAt: null }, timezone).startsAt;
