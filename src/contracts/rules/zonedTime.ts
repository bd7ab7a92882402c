/** A moment in time. Records carry it as ISO text, so the clock rules read that as it is. */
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

/** What a zone's clocks were set to around one moment: at most one change happens in it. */
type Stretch = { before: number; changesAt: number; after: number };

type ZoneClock = { formatter: Intl.DateTimeFormat; stretches: Map<number, Stretch> };

export const MS_PER_MINUTE = 60_000;
export const MS_PER_DAY = 86_400_000;
const MS_PER_400_YEARS = 146_097 * MS_PER_DAY;

// The two closest clock changes on record are four days apart (Freetown, 1939).
const STRETCH_MS = 3 * MS_PER_DAY;
// Earlier than this every town kept its own mean time, and phones disagree about old calendars.
const FIRST_ASKED = Date.UTC(1800, 0, 1);
const LAST_INSTANT = 8.64e15;

const clocks = new Map<string, ZoneClock>();
let lastRefused = '';

export function toMs(instant: Instant): number {
  if (typeof instant === 'number') return instant;
  return typeof instant === 'string' ? Date.parse(instant) : instant.getTime();
}

/** The reading of a clock in the zone. An unknown zone raises the platform's RangeError. */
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

/** The instant of a wall time, or a RangeError where clocks never show it. */
export function zonedTimeToUtc(wall: WallDateTime, zone: string): Date {
  const instant = findZonedTime(wall, zone);
  if (!instant) throw missingTimeError();
  return instant;
}

export const missingTimeError = () =>
  new RangeError('Стенного времени не существует в этой таймзоне');

/** `zonedTimeToUtc` for callers that have an answer of their own to a skipped hour. */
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

/** Midnight, or the first hour of a day whose clocks skip it. Null when the zone left out the day. */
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

export function addWallDays({ year, month, day }: WallDate, days: number): WallDate {
  const moved = new Date(asUtc({ year, month, day: day + days }));
  return {
    year: moved.getUTCFullYear(),
    month: moved.getUTCMonth() + 1,
    day: moved.getUTCDate(),
  };
}

export const isValidCalendarDate = ({ year, month, day }: WallDate): boolean =>
  month >= 1 && month <= 12 && day >= 1 && day <= daysInMonth(year, month);

export function daysInMonth(year: number, month: number): number {
  if (month === 2) return year % 4 === 0 && (year % 100 !== 0 || year % 400 === 0) ? 29 : 28;
  return month === 4 || month === 6 || month === 9 || month === 11 ? 30 : 31;
}

export function isValidTimezone(zone: string): boolean {
  if (zone === lastRefused) return false;
  try {
    clockOf(zone);
    return true;
  } catch {
    lastRefused = zone;
    return false;
  }
}

/**
 * A zone that is safe to compute with: this one, or the device's own when the phone
 * has never heard of it (its time-zone data may be older than the family's record).
 */
export const knownTimezone = (zone: string | null | undefined): string =>
  zone && isValidTimezone(zone) ? zone : deviceTimezone();

let device = { offset: Number.NaN, zone: '' };

export function deviceTimezone(): string {
  // Asking for the name is slow on phones; a traveller's offset tells when to ask again.
  const offset = new Date().getTimezoneOffset();
  if (offset !== device.offset) {
    device = { offset, zone: new Intl.DateTimeFormat().resolvedOptions().timeZone };
  }
  return device.zone;
}

/** How far into its week a weekday is: weeks begin on Monday. */
export const mondayFirst = (weekday: number): number => (weekday + 6) % 7;

/** How far the zone's clocks are ahead of UTC, in milliseconds. */
export function offsetAt(ms: number, zone: string): number {
  const clock = clockOf(zone);
  const index = Math.floor(ms / STRETCH_MS);
  let stretch = clock.stretches.get(index);
  if (!stretch) {
    stretch = readStretch(clock, index);
    clock.stretches.set(index, stretch);
  }
  return ms < stretch.changesAt ? stretch.before : stretch.after;
}

function clockOf(zone: string): ZoneClock {
  let clock = clocks.get(zone);
  if (!clock) {
    const formatter = new Intl.DateTimeFormat('en-US', {
      timeZone: zone,
      hourCycle: 'h23',
      year: 'numeric',
      month: '2-digit',
      day: '2-digit',
      hour: '2-digit',
      minute: '2-digit',
      second: '2-digit',
    });
    clock = { formatter, stretches: new Map() };
    clocks.set(zone, clock);
  }
  return clock;
}

/** Phones format dates slowly, so each stretch is asked about once and kept. */
function readStretch({ formatter, stretches }: ZoneClock, index: number): Stretch {
  const start = index * STRETCH_MS;
  const end = start + STRETCH_MS;
  const before = stretches.get(index - 1)?.after ?? askOffset(formatter, start);
  const after = stretches.get(index + 1)?.before ?? askOffset(formatter, end);
  if (before === after) return { before, changesAt: end, after };

  let unchanged = start;
  let changed = end;
  while (changed - unchanged > 1000) {
    const middle = unchanged + Math.floor((changed - unchanged) / 2000) * 1000;
    if (askOffset(formatter, middle) === before) unchanged = middle;
    else changed = middle;
  }
  return { before, changesAt: changed, after };
}

function askOffset(formatter: Intl.DateTimeFormat, ms: number): number {
  const asked = Math.min(Math.max(ms, FIRST_ASKED), LAST_INSTANT);
  const shown: Record<string, number> = {};
  for (const { type, value } of formatter.formatToParts(asked)) shown[type] = Number(value);
  const { year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0 } = shown;
  // Some engines call midnight 24:00 whatever they are asked.
  return Date.UTC(year, month - 1, day, hour % 24, minute, second) - asked;
}

/** The instant at which a clock in UTC shows this reading. */
export function asUtc({ year, month, day, hour = 0, minute = 0 }: WallDateTime): number {
  // `Date.UTC` takes the years 0 to 99 for 1900 to 1999; the calendar repeats after 400 years.
  return Date.UTC(year + 400, month - 1, day, hour, minute) - MS_PER_400_YEARS;
}
