/*
 * Words a moment as a Russian date with an optional time. An undated record gets a fixed phrase
 * instead. For a dated one the zone is chosen first and then passed down, so that day, year and
 * hour refer to the same zone.
 */
import type { RecordType } from '@/contracts/chat/records';
import { formatTime } from '@/contracts/rules/formats';
import { zoneToTell } from '@/contracts/rules/timezone';
import { getZonedParts, type Instant } from '@/contracts/rules/zonedTime';
import { weekdayDateLabel } from '../labels';

type When = {
  startsAt: Instant | null;
  hasExplicitTime: boolean;
  timezone: string;
  recordType?: RecordType;
};

/** «Чт, 5 марта», with the year if it isn't the current one. */
export function deliveryDayLabel(instant: Instant, zone: string): string {
  // The current year is taken in the same zone as the date, so around New Year the label changes
  // at that zone's midnight.
  const { year } = getZonedParts(Date.now(), zone);
  return weekdayDateLabel(getZonedParts(instant, zone), year);
}

/** «чт, 5 марта, 18:00» */
export function whenText(instant: Instant, hasExplicitTime: boolean, zone: string): string {
  const day = deliveryDayLabel(instant, zone).toLowerCase();
  return hasExplicitTime ? `${day}, ${formatTime(instant, zone)}` : day;
}

/** An event still needs a day, a task can do without. */
export const undatedLabel = (recordType?: RecordType): string =>
  recordType === 'EVENT' ? 'дата уточняется' : 'без срока';

export const formatWhen = (
  { startsAt, hasExplicitTime, timezone, recordType }: When,
  here: string,
): string =>
  startsAt === null
    ? undatedLabel(recordType)
    : whenText(startsAt, hasExplicitTime, zoneToTell(hasExplicitTime, timezone, here));
