/*
 * Checks the conversion between instants and wall times in both directions, and the calendar
 * arithmetic around it. Fixed examples cover repeated, skipped and impossible times, while a sweep
 * compares `getZonedParts` with Intl around irregular clock changes.
 */
import {
  addWallDays,
  getZonedParts,
  isValidCalendarDate,
  nextDayStartOf,
  type WallDateTime,
  zonedTimeToUtc,
} from './zonedTime';

const MISSING = new RangeError('Стенного времени не существует в этой таймзоне');

/** «2025-03-04 09:05» as a wall time */
const wall = (text: string): WallDateTime => {
  // A text without a time leaves hour and minute undefined. The conversion reads them as 0, and
  // `toEqual` ignores undefined fields, so the same helper also serves for plain dates.
  const [year = 0, month = 0, day = 0, hour, minute] = text.split(/\D/).map(Number);
  return { year, month, day, hour, minute };
};

// Which of two equal readings wins depends on the side of Greenwich. Berlin's 02:30 read as UTC
// falls after the change, so the later one is chosen; New York's 01:30 read as UTC falls before
// it, which gives the earlier one.
test.each([
  ['2025-03-04 09:05', 'Europe/Moscow', '2025-03-04T06:05:00.000Z'],
  ['2025-03-04', 'Europe/Moscow', '2025-03-03T21:00:00.000Z'],
  // The hour that comes twice.
  ['2024-10-27 02:30', 'Europe/Berlin', '2024-10-27T01:30:00.000Z'],
  ['2024-11-03 01:30', 'America/New_York', '2024-11-03T05:30:00.000Z'],
  ['2024-10-27 01:59', 'Europe/Berlin', '2024-10-26T23:59:00.000Z'],
  ['2024-10-27 03:00', 'Europe/Berlin', '2024-10-27T02:00:00.000Z'],
  ['0050-06-01 12:00', 'UTC', '0050-06-01T12:00:00.000Z'],
])('the wall time %s in %s is the instant %s', (text, zone, instant) => {
  expect(zonedTimeToUtc(wall(text), zone).toISOString()).toBe(instant);
});

// Berlin's 02:30 resolves to 01:30Z, which the clock shows as 03:30, so the comparison of the
// parts fails. Impossible dates and 24:00 roll over and fail in the same way; the year 900000 is
// beyond the range of Date and gives NaN.
test.each([
  ['2024-03-31 02:30', 'Europe/Berlin'],
  ['2024-03-10 02:30', 'America/New_York'],
  ['2025-02-30 10:00', 'Europe/Moscow'],
  ['2025-13-01 10:00', 'Europe/Moscow'],
  ['2025-03-04 24:00', 'Europe/Moscow'],
  ['900000-01-01 10:00', 'Europe/Moscow'],
])('the wall time %s does not exist in %s', (text, zone) => {
  expect(() => zonedTimeToUtc(wall(text), zone)).toThrow(MISSING);
});

test('wall times match those of Intl around unusual clock changes', () => {
  // Seconds in the offset, two changes within days, half an hour of summer, a day left out.
  const zones = {
    'Europe/Moscow': ['1916-07-02', '1919-06-30', '2014-10-25'],
    'Africa/Freetown': ['1939-08-31', '1939-09-04'],
    'America/Recife': ['2000-10-07', '2000-10-14'],
    'Australia/Lord_Howe': ['2025-04-05', '2025-10-04'],
    'Pacific/Apia': ['2011-12-29', '2011-12-30'],
    'Africa/Casablanca': ['2026-02-14', '2026-03-21'],
    'America/New_York': ['2090-03-11', '2090-03-12'],
  };
  for (const [zone, days] of Object.entries(zones)) {
    // The Swedish locale writes dates as 2025-03-04, so replacing the space with a T is enough to
    // compare with an ISO string.
    const formatter = new Intl.DateTimeFormat('sv-SE', {
      timeZone: zone,
      dateStyle: 'short',
      timeStyle: 'medium',
    });
    for (const day of days) {
      for (let minute = -1440; minute < 2880; minute += 15) {
        // Looking one second before each quarter of an hour as well catches a change that is
        // applied slightly early or late.
        for (const second of [-1, 0]) {
          const at = Date.parse(day) + minute * 60_000 + second * 1000;
          const {
            year,
            month,
            day: date,
            hour,
            minute: min,
            second: sec,
          } = getZonedParts(at, zone);
          const shown = new Date(Date.UTC(year, month - 1, date, hour, min, sec)).toISOString();
          expect(shown.slice(0, 19), zone).toBe(formatter.format(at).replace(' ', 'T'));
        }
      }
    }
  }
});

test('midnight is hour 0, and Sunday is weekday 0', () => {
  expect(getZonedParts('2025-03-08T21:00:00Z', 'Europe/Moscow')).toEqual({
    year: 2025,
    month: 3,
    day: 9,
    hour: 0,
    minute: 0,
    second: 0,
    weekday: 0,
  });
});

// In Samoa the instant is still 29 December, and `dayStart` finds no hour on the 30th. The result
// is then simply the instant plus 24 hours.
test.each([
  ['2025-03-04T06:05:00Z', 'Europe/Moscow', '2025-03-04T21:00:00.000Z'],
  // Midnight is skipped on 8 September in Chile, and the whole of 30 December in Samoa.
  ['2024-09-07T19:00:00Z', 'America/Santiago', '2024-09-08T04:00:00.000Z'],
  ['2011-12-30T05:00:00Z', 'Pacific/Apia', '2011-12-31T05:00:00.000Z'],
])('the day after %s in %s begins at %s', (instant, zone, start) => {
  expect(nextDayStartOf(instant, zone).toISOString()).toBe(start);
});

test.each([
  ['2024-02-28', 1, '2024-02-29'],
  ['2023-12-31', 1, '2024-01-01'],
  ['2024-03-01', -1, '2024-02-29'],
])('%s plus %i day(s) is %s', (from, days, to) => {
  expect(addWallDays(wall(from), days)).toEqual(wall(to));
});

// 1900 is divisible by 100 but not by 400, so it has no 29 February, unlike 2000.
test.each([
  ['1900-02-29', false],
  ['2000-02-29', true],
  ['2025-04-31', false],
  ['2025-00-10', false],
])('the date %s exists: %s', (date, exists) => {
  expect(isValidCalendarDate(wall(date))).toBe(exists);
});
