import { twoDigits } from '@/contracts/rules/formats';
import { offsetAt } from '@/contracts/rules/timezone';
import {
  addWallDays,
  asUtc,
  dateOf,
  dayStart,
  daysInMonth,
  getZonedParts,
  type Instant,
  MS_PER_DAY,
  mondayFirst,
  nextShownTime,
  toMs,
  type WallDate,
  wallWeekday,
} from '@/contracts/rules/zonedTime';

import type { WallTime } from './recordForm/wallTime';

export { deviceTimezone } from '@/contracts/rules/timezone';
export { addWallDays, type WallDate, wallWeekday } from '@/contracts/rules/zonedTime';

/** A time zone. Wrapped, so that it can't be mixed up with a day key or another text. */
export type InZone = { timeZone: string };

/** A `WallDate` can also be used as a month. */
export type Month = { year: number; month: number };

/** `to` is exclusive. */
export type InstantRange = { from: Instant; to: Instant };

/** What the calendar needs to know of a record. */
export type Dated = { startsAt: Instant | null; endsAt: Instant | null };

export type MonthCell = { wall: WallDate; weekday: number; key: string };

/** How many months the calendar goes back and ahead from the current one. */
export const CALENDAR_NAV_BACK_MONTHS = 6;
export const CALENDAR_NAV_AHEAD_MONTHS = 6;

const MAX_DAYS_OF_RECORD = 70;

/** 2025-03-05: keys sort by date. */
export const dayKey = ({ year, month, day }: WallDate): string =>
  `${year}-${twoDigits(month)}-${twoDigits(day)}`;

export const dayKeyOfInstant = (instant: Instant, { timeZone }: InZone): string =>
  dayKey(getZonedParts(instant, timeZone));

export const wallOfInstant = (instant: Instant, { timeZone }: InZone): WallDate =>
  dateOf(getZonedParts(instant, timeZone));

export const wallFromDayKey = (key: string): WallDate => ({
  year: Number(key.slice(0, 4)),
  month: Number(key.slice(5, 7)),
  day: Number(key.slice(8, 10)),
});

/** The day in a deep link, or null if there is no such day. */
export function parseDayParam(value: unknown): WallDate | null {
  if (typeof value !== 'string' || !/^\d{4}-\d{2}-\d{2}$/.test(value)) return null;
  const wall = wallFromDayKey(value);
  return dayKey(addWallDays(wall, 0)) === value ? wall : null;
}

export const weekStart = (date: WallDate): WallDate =>
  addWallDays(date, -mondayFirst(wallWeekday(date)));

export function clampMonth<T extends Month>(month: T, lower: T, upper: T): T {
  if (monthIndex(month) < monthIndex(lower)) return lower;
  return monthIndex(month) > monthIndex(upper) ? upper : month;
}

const monthIndex = ({ year, month }: Month) => year * 12 + month;

/**
 * The moment of a local date and time. If clocks skip that time, the next one that exists: a
 * family's dinner isn't refused because of a night in spring.
 */
export const wallDateTimeToUtc = (
  { year, month, day }: WallDate,
  time: WallTime | null,
  zone: string,
): Date | null => nextShownTime({ year, month, day, hour: time?.hour, minute: time?.minute }, zone);

export function dayRange(date: WallDate, { timeZone }: InZone): { from: Date; to: Date } {
  const startOf = (day: WallDate) => dayStart(day, timeZone) ?? new Date(asUtc(dateOf(day)));
  return { from: startOf(date), to: startOf(addWallDays(date, 1)) };
}

/** The local days of a record. If it ends at midnight, the next day isn't included. */
export const occupiedDayKeys = (record: Dated, zone: InZone, range: InstantRange): string[] => [
  ...bucketByDay([record], zone, range).keys(),
];

export function bucketByDay<T extends Dated>(
  records: readonly T[],
  { timeZone }: InZone,
  range: InstantRange,
  momentsOf: (record: T) => Dated = (record) => record,
): Map<string, T[]> {
  const from = toMs(range.from);
  const to = toMs(range.to);
  // Counts days from 1970, which is many times faster than formatting them: long lists are grouped
  // by day again every minute.
  const buckets = new Map<number, T[]>();
  for (const record of records) {
    const { startsAt, endsAt } = momentsOf(record);
    if (startsAt === null) continue;
    const start = toMs(startsAt);
    const last = endsAt === null ? start : Math.max(toMs(endsAt) - 1, start);
    if (last < from || start >= to) continue;

    const firstDay = localDay(Math.max(start, from), timeZone);
    const lastDay = localDay(Math.min(last, to - 1), timeZone);
    for (let day = firstDay; day <= lastDay && day < firstDay + MAX_DAYS_OF_RECORD; day++) {
      const bucket = buckets.get(day);
      if (bucket) bucket.push(record);
      else buckets.set(day, [record]);
    }
  }
  return new Map([...buckets].map(([day, bucket]) => [keyOfDay(day), bucket]));
}

const localDay = (ms: number, zone: string) => Math.floor((ms + offsetAt(ms, zone)) / MS_PER_DAY);

const keyOfDay = (day: number) => dayKey(addWallDays({ year: 1970, month: 1, day: 1 }, day));

/** Records without a start come last. */
export const sortedByStart = <T extends Pick<Dated, 'startsAt'>>(records: readonly T[]): T[] =>
  records
    .map((record) => ({
      record,
      start: record.startsAt === null ? Number.MAX_VALUE : toMs(record.startsAt),
    }))
    .sort((a, b) => a.start - b.start)
    .map(({ record }) => record);

/** A month as in a wall calendar: weeks from Monday, null for days of other months. */
export function monthMatrix({ year, month }: Month): (MonthCell | null)[][] {
  const before = mondayFirst(wallWeekday({ year, month, day: 1 }));
  const weeks = Math.ceil((before + daysInMonth(year, month)) / 7);
  return Array.from({ length: weeks }, (_, week) =>
    Array.from({ length: 7 }, (_, column) => {
      const day = week * 7 + column - before + 1;
      if (day < 1 || day > daysInMonth(year, month)) return null;
      const wall = { year, month, day };
      return { wall, weekday: (column + 1) % 7, key: dayKey(wall) };
    }),
  );
}
