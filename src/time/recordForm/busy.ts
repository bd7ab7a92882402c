/*
 * Turns calendar entries into what a form shows about other people's plans: a strip of days with
 * the busy members of each, and the earliest event that clashes with the draft. Both paths first
 * pass the entries through `timedEvents`, so tasks, unconfirmed entries and all-day events count
 * in neither. A draft's day, time and duration become instants in `eventWindow`, and `clashOf`
 * compares that window with the entries.
 */
import type { CalendarEntry } from '@/contracts/calendar';
import { endOrHourLater, slotsClash } from '@/contracts/rules/clash';
import { formatTime } from '@/contracts/rules/formats';
import { MS_PER_MINUTE, toMs } from '@/contracts/rules/zonedTime';
import { weekdayShort } from '../labels';
import { isAllDayEvent } from '../recordTiming';
import {
  addWallDays,
  bucketByDay,
  dayKey,
  dayKeyOfInstant,
  dayRange,
  type WallDate,
  wallDateTimeToUtc,
  wallWeekday,
} from '../wallDate';
import { timeOfInstant, type WallTime } from './wallTime';

export const DAY_RAIL_DAYS = 14;
const MAX_BUSY_DOTS = 3;

export type DayRailChip = {
  wall: WallDate;
  key: string;
  weekday: string;
  day: number;
  isToday: boolean;
  busyIds: string[];
};

export type EventWindow = { startsAt: Date; endsAt: Date | null };

export type ClashInfo = {
  /** The member who is busy. */
  memberId: string;
  /** «10:00», the start of the other event. */
  from: string;
  /** The end of the other event; null if that is on another day. */
  shiftTo: WallTime | null;
};

/** The two weeks for which a form shows who is busy. */
export const railRange = (today: WallDate, timeZone: string) => ({
  from: dayRange(today, { timeZone }).from,
  to: dayRange(addWallDays(today, DAY_RAIL_DAYS), { timeZone }).from,
});

export function dayRail(
  today: WallDate,
  records: readonly CalendarEntry[],
  timeZone: string,
): DayRailChip[] {
  const events = timedEvents(records, timeZone);
  const byDay = bucketByDay(events, { timeZone }, railRange(today, timeZone));
  return Array.from({ length: DAY_RAIL_DAYS }, (_, index) => {
    const wall = addWallDays(today, index);
    const key = dayKey(wall);
    // A day without events has no bucket, and a `Set` made from undefined is simply empty. The set
    // also keeps someone with two events that day from taking two dots.
    const busy = new Set(byDay.get(key)?.flatMap((event) => event.participantIds));
    return {
      wall,
      key,
      weekday: weekdayShort(wallWeekday(wall)),
      day: wall.day,
      isToday: index === 0,
      busyIds: [...busy].slice(0, MAX_BUSY_DOTS),
    };
  });
}

/** Without a time the event has no end, and doesn't clash with others. */
export function eventWindow(
  day: WallDate,
  time: WallTime | null,
  durationMin: number,
  timeZone: string,
): EventWindow | null {
  const startsAt = wallDateTimeToUtc(day, time, timeZone);
  if (!startsAt) return null;
  // The duration is added to the instant, so 23:30 plus 60 minutes ends at 00:30 on the next day.
  return { startsAt, endsAt: time && new Date(startsAt.getTime() + durationMin * MS_PER_MINUTE) };
}

type ClashQuestion = {
  window: EventWindow | null;
  participantIds: ReadonlySet<string>;
  entries: readonly CalendarEntry[];
  timeZone: string;
};

/** The earliest event that needs one of these people at the same time. */
export function clashOf(question: ClashQuestion): ClashInfo | null {
  const { window, participantIds, entries, timeZone } = question;
  // Covers both a missing window and one without an end.
  if (!window?.endsAt) return null;
  const drafted = {
    startMs: window.startsAt.getTime(),
    endMs: window.endsAt.getTime(),
    participantIds: [...participantIds],
  };
  // `filter` and `map` return new arrays, so sorting leaves the caller's entries in their order.
  // Without a clash, `other` is undefined.
  const [other] = timedEvents(entries, timeZone)
    .map((event) => ({
      startMs: toMs(event.startsAt),
      endMs: endOrHourLater(event.startsAt, event.endsAt),
      participantIds: event.participantIds,
    }))
    .filter((slot) => slotsClash(drafted, slot))
    .sort((a, b) => a.startMs - b.startMs);
  // The order of the other event's participants decides who is named if several people are in
  // both.
  const memberId = other?.participantIds.find((id) => participantIds.has(id));
  if (!other || memberId === undefined) return null;

  // A draft at 10:00 can move to 12:00 if the other event ends then, but an end at 00:30 the next
  // day gives null: `shiftTo` is a bare clock time and would be read as the draft's own day.
  const endsThatDay =
    dayKeyOfInstant(other.endMs, { timeZone }) === dayKeyOfInstant(drafted.startMs, { timeZone });
  return {
    memberId,
    from: formatTime(other.startMs, timeZone),
    shiftTo: endsThatDay ? timeOfInstant(other.endMs, timeZone) : null,
  };
}

const timedEvents = (records: readonly CalendarEntry[], zone: string) =>
  records.filter(
    (record): record is CalendarEntry & { startsAt: string } =>
      record.status === 'CONFIRMED' &&
      record.recordType === 'EVENT' &&
      record.startsAt !== null &&
      !isAllDayEvent(record, zone),
  );
