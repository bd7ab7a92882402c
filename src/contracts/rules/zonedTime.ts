import { offsetAt } from './timezone';

/** A moment in time. Records have it as an ISO string, which the functions here accept as it is. */
export type Instant = Date | number | string;

/** A calendar day, the same in every zone. */
export type WallDate = { year: number; month: number; day: number };

/** What a clock on the wall shows. A missing hour or minute is 0. */
export type WallDateTime = WallDate & { hour?: number; minute?: number };

export type ZonedParts = WallDate & {
  hour: number;
  minute: number;
  second: number;
  /** 0 is Sunday. */
  weekday: number;
};

export const MINUTES_PER_DAY = 1440;
export const MS_PER_MINUTE = 60_000;
export const MS_PER_HOUR = 3_600_000;
export const MS_PER_DAY = 86_400_000;
const MS_PER_400_YEARS = 146_097 * MS_PER_DAY;

export function toMs(instant: Instant): number {
  if (typeof instant === 'number') return instant;
  return typeof instant === 'string' ? Date.parse(instant) : instant.getTime();
}

/** What a clock in the zone shows. Throws the platform's RangeError for an unknown zone. */
export function getZonedParts(instant: Instant, zone: string): ZonedParts {
  const ms = toMs(instant);
  const wall = new Date(ms + offsetAt(ms, zone));
  return {
    year: wall.getUTCFullYear(),
    month: wall.getUTCMonth() + 1,
    day: wall.getUTCDate(),
    hour: wall.getUTCHours(),
    minute: wall.getUTCMinutes(),
    second: wall.getUTCSeconds(),
    weekday: wall.getUTCDay(),
  };
}

/** The instant of a wall time. Throws a RangeError if the zone's clocks skip it. */
export function zonedTimeToUtc(wall: WallDateTime, zone: string): Date {
  const instant = findZonedTime(wall, zone);
  if (!instant) throw missingTimeError();
  return instant;
}

export const missingTimeError = () =>
  new RangeError('Стенного времени не существует в этой таймзоне');

/** Like `zonedTimeToUtc`, but returns null for a skipped time. */
export function findZonedTime(wall: WallDateTime, zone: string): Date | null {
  const utc = asUtc(wall);
  if (Number.isNaN(utc)) return null;
  const guess = utc - offsetAt(utc, zone);
  const instant = utc - offsetAt(guess, zone);
  const shown = getZonedParts(instant, zone);
  const exists =
    shown.year === wall.year &&
    shown.month === wall.month &&
    shown.day === wall.day &&
    shown.hour === (wall.hour ?? 0) &&
    shown.minute === (wall.minute ?? 0);
  return exists ? new Date(instant) : null;
}

/**
 * The instant of a wall time or, if clocks skip it, of the next time that they show on that day.
 */
export function nextShownTime(wall: WallDateTime, zone: string): Date | null {
  const { year, month, day, hour = 0, minute = 0 } = wall;
  if (Number.isNaN(asUtc(wall))) return null;
  for (let at = hour * 60 + minute; at < 1440; at++) {
    const time = { year, month, day, hour: Math.floor(at / 60), minute: at % 60 };
    const instant = findZonedTime(time, zone);
    if (instant) return instant;
  }
  return null;
}

/** Midnight, or the first hour if clocks skip midnight. Null if the zone skipped the whole day. */
export function dayStart({ year, month, day }: WallDate, zone: string): Date | null {
  for (let hour = 0; hour < 24; hour++) {
    const start = findZonedTime({ year, month, day, hour }, zone);
    if (start) return start;
  }
  return null;
}

/** Where the local day after this instant's day begins. */
export function nextDayStartOf(instant: Instant, zone: string): Date {
  const tomorrow = addWallDays(getZonedParts(instant, zone), 1);
  return dayStart(tomorrow, zone) ?? new Date(toMs(instant) + MS_PER_DAY);
}

/** Only the day, without the time. */
export const dateOf = ({ year, month, day }: WallDate): WallDate => ({ year, month, day });

/** 0 is Sunday. */
export const wallWeekday = (date: WallDate): number => new Date(asUtc(dateOf(date))).getUTCDay();

export function addWallDays({ year, month, day }: WallDate, days: number): WallDate {
  const moved = new Date(asUtc({ year, month, day: day + days }));
  return {
    year: moved.getUTCFullYear(),
    month: moved.getUTCMonth() + 1,
    day: moved.getUTCDate(),
  };
}

/** Below zero if the second day is earlier. */
export const daysBetween = (one: WallDate, other: WallDate): number =>
  (asUtc(dateOf(other)) - asUtc(dateOf(one))) / MS_PER_DAY;

export const isValidCalendarDate = ({ year, month, day }: WallDate): boolean =>
  month >= 1 && month <= 12 && day >= 1 && day <= daysInMonth(year, month);

export function daysInMonth(year: number, month: number): number {
  if (month === 2) return year % 4 === 0 && (year % 100 !== 0 || year % 400 === 0) ? 29 : 28;
  return month === 4 || month === 6 || month === 9 || month === 11 ? 30 : 31;
}

/** Days since Monday: 0 for Monday, 6 for Sunday. */
export const mondayFirst = (weekday: number): number => (weekday + 6) % 7;

/** The instant at which a clock in UTC shows this reading. */
export function asUtc({ year, month, day, hour = 0, minute = 0 }: WallDateTime): number {
  // `Date.UTC` takes the years 0 to 99 for 1900 to 1999; the calendar repeats after 400 years.
  return Date.UTC(year + 400, month - 1, day, hour, minute) - MS_PER_400_YEARS;
}
