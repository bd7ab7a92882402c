import type { CalendarEntry } from '@/contracts/calendar';
import { endOrHourLater, findClashingIds } from '@/contracts/rules/clash';
import { getZonedParts, type Instant, toMs } from '@/contracts/rules/zonedTime';
import { dayStartLabel } from './labels';
import type { Dated, InZone, WallDate } from './wallDate';

export type EventPhase = 'upcoming' | 'now' | 'past';

// Not 24: the day on which clocks go forward is an hour shorter.
const ALL_DAY_MS = 82_800_000;

export function isAllDayEvent(
  { startsAt, endsAt, allDay }: Dated & { allDay?: boolean },
  zone: string,
): boolean {
  if (startsAt === null) return false;
  if (allDay !== undefined) return allDay;
  if (endsAt !== null && toMs(endsAt) - toMs(startsAt) < ALL_DAY_MS) return false;
  const { hour, minute } = getZonedParts(startsAt, zone);
  return hour === 0 && minute === 0;
}

/** What stands beside a record in the list of one day. */
export function recordTimeOf(
  record: Pick<CalendarEntry, 'recordType' | 'startsAt' | 'endsAt' | 'allDay'>,
  day: WallDate,
  zone: InZone,
): { time: string; note: string | null } {
  if (record.startsAt === null) return { time: '', note: null };
  if (isAllDayEvent(record, zone.timeZone)) {
    return { time: '', note: record.recordType === 'EVENT' ? 'Весь день' : null };
  }
  return { time: dayStartLabel(record.startsAt, day, zone), note: null };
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

/** The events whose people have to be in two places at once. */
export function findConflicts(records: readonly CalendarEntry[], zone: string): Set<string> {
  const slots = records.flatMap((record) => {
    const { id, recordType, startsAt, endsAt, participantIds } = record;
    const takesTime = recordType === 'EVENT' && isActive(record) && !isAllDayEvent(record, zone);
    if (!takesTime || startsAt === null) return [];
    return { id, startMs: toMs(startsAt), endMs: endOrHourLater(startsAt, endsAt), participantIds };
  });
  return findClashingIds(slots);
}
