type ZoneClock = { formatter: Intl.DateTimeFormat; stretches: Map<number, Stretch> };

/** A zone's UTC offsets within a stretch of time that contains at most one clock change. */
type Stretch = { before: number; changesAt: number; after: number };

// Three days: the two closest clock changes on record are four days apart (Freetown, 1939).
const STRETCH_MS = 259_200_000;
// Earlier times count as this one: every town kept its own mean time, and phones disagree about old
// calendars.
const FIRST_ASKED = Date.UTC(1800, 0, 1);
const LAST_INSTANT = 8.64e15;

const clocks = new Map<string, ZoneClock>();
let lastRefused = '';
let device = { minute: Number.NaN, zone: '' };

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

/**
 * The time zone in which the assistant's dates and times are shown. A time is shown in the phone's
 * zone, as on the record's card. A whole day is read in the zone in which it was written, because
 * abroad it could turn into another day.
 */
export const zoneToTell = (hasExplicitTime: boolean, written: string, here: string): string =>
  hasExplicitTime ? here : knownTimezone(written);

export function deviceTimezone(): string {
  // Reading the zone's name is slow on phones, so it is read at most once a minute. Nothing else
  // tells that the phone has travelled: Hermes keeps the offsets that it found at the app's start.
  const minute = Math.floor(Date.now() / 60_000);
  if (minute !== device.minute) {
    device = { minute, zone: new Intl.DateTimeFormat().resolvedOptions().timeZone };
  }
  return device.zone;
}

/**
 * Stands for the phone's own clocks wherever a zone is expected, without looking up its name. Only
 * for days around today: Hermes takes this year's winter offset for that of every winter.
 */
export const OWN_CLOCKS = 'own clocks';

/**
 * How far the zone's clocks are ahead of UTC, in milliseconds. Throws the platform's RangeError for
 * an unknown zone.
 */
export function offsetAt(ms: number, zone: string): number {
  if (zone === OWN_CLOCKS) return new Date(ms).getTimezoneOffset() * -60_000;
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

/** Formatting dates is slow on phones, so each stretch is read once and cached. */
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
