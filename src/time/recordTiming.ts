import type { CalendarEntry } from '@/contracts/calendar';
import { endOrHourLater, findClashingIds } from '@/contracts/rules/clash';
import { knownTimezone, OWN_CLOCKS } from '@/contracts/rules/timezone';
import { getZonedParts, type Instant, MS_PER_DAY, toMs } from '@/contracts/rules/zonedTime';
import { dayStartLabel } from './labels';
import { type Dated, dayRange, type InZone, type WallDate, wallOfInstant } from './wallDate';

export type EventPhase = 'upcoming' | 'now' | 'past';

// Not 24: the day on which clocks go forward is an hour shorter.
const ALL_DAY_MS = 82_800_000;

type Placed = {
  startsAt: Instant | null;
  endsAt?: Instant | null;
  allDay?: boolean;
  /** The zone that it was written for. */
  timezone?: string;
};

/** For its whole days. The first picture asks about no named zone, and does with the clocks here. */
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
 * From when until when a record stands in the days of this zone. Without a time of day it keeps the
 * days of its own: a birthday in Moscow is no day earlier in New York.
 */
export function standsIn(record: Placed, here: string): Dated {
  const { startsAt, endsAt = null } = record;
  if (startsAt === null || !isAllDayEvent(record, here)) return { startsAt, endsAt };
  // A day that begins at another hour here is a traveller's: only then is its name worth the wait.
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

/** The day in this zone's calendar on which a record begins. */
export function recordDay(record: Placed, here: string): WallDate | null {
  const { startsAt } = standsIn(record, here);
  return startsAt === null ? null : wallOfInstant(startsAt, { timeZone: here });
}

/** What stands beside a record in the list of one day, as a rule today's. */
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

/** Looks at the clock only; who cares about all-day records leaves them out first. */
export function eventPhase({ startsAt, endsAt }: Dated, now: Instant): EventPhase {
  const moment = toMs(now);
  if (startsAt === null || toMs(startsAt) > moment) return 'upcoming';
  return endOrHourLater(startsAt, endsAt) > moment ? 'now' : 'past';
}

/** Neither cancelled nor done. */
export const isActive = ({ status, completedAt }: Pick<CalendarEntry, 'status' | 'completedAt'>) =>
  status === 'CONFIRMED' && completedAt === null;

/**
 * A camp or a trip. It is the background of its days: what begins next would never get its turn, and
 * the swimming in it is no clash.
 */
export const lastsForDays = ({ startsAt, endsAt }: Dated): boolean =>
  startsAt !== null && endsAt !== null && toMs(endsAt) - toMs(startsAt) >= MS_PER_DAY;

/** The events whose people have to be in two places at once. */
export function findConflicts(records: readonly CalendarEntry[], zone: string): Set<string> {
  const slots = records.flatMap((record) => {
    const { id, recordType, startsAt, endsAt, participantIds } = record;
    const takesDay = isAllDayEvent(record, zone) || lastsForDays(record);
    if (recordType !== 'EVENT' || !isActive(record) || takesDay || startsAt === null) return [];
    return { id, startMs: toMs(startsAt), endMs: endOrHourLater(startsAt, endsAt), participantIds };
  });
  return findClashingIds(slots);
}
