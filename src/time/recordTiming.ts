import type { CalendarEntry } from '@/contracts/calendar';
import { endOrHourLater, findClashingIds } from '@/contracts/rules/clash';
import { knownTimezone, OWN_CLOCKS } from '@/contracts/rules/timezone';
import { getZonedParts, type Instant, MS_PER_DAY, toMs } from '@/contracts/rules/zonedTime';
import { dayStartLabel } from './labels';
import { type Dated, dayRange, type InZone, type WallDate, wallOfInstant } from './wallDate';

export type EventPhase = 'upcoming' | 'now' | 'past';

// Less than 24 hours: the day on which clocks go forward is an hour shorter.
const ALL_DAY_MS = 82_800_000;

type Placed = {
  startsAt: Instant | null;
  endsAt?: Instant | null;
  allDay?: boolean;
  /** The time zone for which the record was written. */
  timezone?: string;
};

/** The zone of an all-day record. The first render uses the phone's own: looking up is slow. */
export const ownZone = ({ timezone }: Pick<Placed, 'timezone'>, here: string): string =>
  timezone && here !== OWN_CLOCKS ? knownTimezone(timezone) : here;

export function isAllDayEvent(record: Placed, here: string): boolean {
  const { startsAt, endsAt = null, allDay } = record;
  if (startsAt === null) return false;
  if (allDay !== undefined) return allDay;
  if (endsAt !== null && toMs(endsAt) - toMs(startsAt) < ALL_DAY_MS) return false;
  return isMidnight(startsAt, ownZone(record, here));
}

function isMidnight(instant: Instant, zone: string) {
  const { hour, minute } = getZonedParts(instant, zone);
  return hour === 0 && minute === 0;
}

/**
 * When a record starts and ends in this time zone. An all-day record keeps its day: a birthday in
 * Moscow isn't a day earlier in New York.
 */
export function standsIn(record: Placed, here: string): Dated {
  const { startsAt, endsAt = null } = record;
  if (startsAt === null || !isAllDayEvent(record, here)) return { startsAt, endsAt };
  // The record's own zone is only looked up if its day begins at another hour here.
  const isElsewhere = here === OWN_CLOCKS && !isMidnight(startsAt, here);
  const own = isElsewhere ? knownTimezone(record.timezone) : ownZone(record, here);
  if (own === here) return { startsAt, endsAt };
  const sameDay = (instant: Instant) =>
    dayRange(wallOfInstant(instant, { timeZone: own }), { timeZone: here });
  return {
    startsAt: sameDay(startsAt).from,
    endsAt: endsAt === null ? null : sameDay(Math.max(toMs(endsAt) - 1, toMs(startsAt))).to,
  };
}

/** The day in this time zone on which a record begins. */
export function recordDay(record: Placed, here: string): WallDate | null {
  const { startsAt } = standsIn(record, here);
  return startsAt === null ? null : wallOfInstant(startsAt, { timeZone: here });
}

/** The time that a record has in the list of a day, which is usually today. */
export function recordTimeOf(
  record: Pick<CalendarEntry, 'recordType' | 'startsAt' | 'endsAt' | 'allDay'>,
  day: WallDate,
  zone: InZone,
  isToday = true,
): { time: string; note: string | null } {
  if (record.startsAt === null) return { time: '', note: null };
  if (isAllDayEvent(record, zone.timeZone)) {
    return { time: '', note: record.recordType === 'EVENT' ? 'Весь день' : null };
  }
  return { time: dayStartLabel(record.startsAt, day, zone, isToday), note: null };
}

/** Compares times only. Callers for whom all-day records are different must exclude them. */
export function eventPhase({ startsAt, endsAt }: Dated, now: Instant): EventPhase {
  const moment = toMs(now);
  if (startsAt === null || toMs(startsAt) > moment) return 'upcoming';
  return endOrHourLater(startsAt, endsAt) > moment ? 'now' : 'past';
}

/** Neither cancelled nor done. */
export const isActive = ({ status, completedAt }: Pick<CalendarEntry, 'status' | 'completedAt'>) =>
  status === 'CONFIRMED' && completedAt === null;

/**
 * A camp or a trip. It lasts so long that it would hide the events that begin next, and what people
 * do during it doesn't clash with it.
 */
export const lastsForDays = ({ startsAt, endsAt }: Dated): boolean =>
  startsAt !== null && endsAt !== null && toMs(endsAt) - toMs(startsAt) >= MS_PER_DAY;

/** The events whose participants would have to be in two places at once. */
export function findConflicts(records: readonly CalendarEntry[], zone: string): Set<string> {
  const slots = records.flatMap((record) => {
    const { id, recordType, startsAt, endsAt, participantIds } = record;
    const takesDay = isAllDayEvent(record, zone) || lastsForDays(record);
    if (recordType !== 'EVENT' || !isActive(record) || takesDay || startsAt === null) return [];
    return { id, startMs: toMs(startsAt), endMs: endOrHourLater(startsAt, endsAt), participantIds };
  });
  return findClashingIds(slots);
}
