/*
 * Checks the calendar's date arithmetic where it is easiest to get wrong: days that don't exist,
 * clock changes, records over midnight and the edges of a month. Wall dates are mostly written as
 * day keys and turned into objects by `wallFromDayKey`, while expected instants are given in UTC.
 * Time zones are passed in explicitly, so the results don't depend on the zone of the machine.
 */
import {
  bucketByDay,
  clampMonth,
  dayRange,
  monthMatrix,
  occupiedDayKeys,
  parseDayParam,
  sortedByStart,
  wallDateTimeToUtc,
  wallFromDayKey,
  weekStart,
} from './wallDate';

const MOSCOW = { timeZone: 'Europe/Moscow' };
const HOUR = 3_600_000;

// 29 February 2025 has the right form, but moving it by zero days gives another key, so it is
// refused. `2025-3-5` already fails the pattern, and an array fails the check for a string.
test.each([
  ['2025-03-05', { year: 2025, month: 3, day: 5 }],
  ['2024-02-29', { year: 2024, month: 2, day: 29 }],
  ['2025-02-29', null],
  ['2025-13-01', null],
  ['2025-3-5', null],
  [undefined, null],
  [['2025-03-05'], null],
])('parsing of the day parameter %s', (value, day) => {
  expect(parseDayParam(value)).toEqual(day);
});

// 9 March 2025 is a Sunday and so the last day of its week: the start lies six days back, not one
// day ahead.
test.each([
  ['2025-03-09', '2025-03-03'],
  ['2025-03-03', '2025-03-03'],
  ['2025-01-01', '2024-12-30'],
])('the week of %s starts on %s', (day, monday) => {
  expect(weekStart(wallFromDayKey(day))).toEqual(wallFromDayKey(monday));
});

test('the calendar stops at its first and last month', () => {
  const first = { year: 2024, month: 11 };
  const last = { year: 2025, month: 5 };
  // `toBe` fits because the bound itself is returned, not a copy. Months are compared as year * 12
  // + month, so January 2025 (24301) lies between November 2024 (24299) and May 2025 (24305).
  expect(clampMonth({ year: 2024, month: 10 }, first, last)).toBe(first);
  expect(clampMonth({ year: 2025, month: 6 }, first, last)).toBe(last);
  expect(clampMonth({ year: 2025, month: 1 }, first, last)).toEqual({ year: 2025, month: 1 });
});

// In Berlin clocks jump from 2:00 to 3:00, so 2:30 becomes 3:00, which is 01:00 UTC. Without a
// time the first moment of the day is meant, in Cairo 1:00 on that date. Samoa skipped the whole
// day, so there is nothing to return.
test.each([
  ['a skipped time', '2024-03-31', { hour: 2, minute: 30 }, 'Europe/Berlin', '2024-03-31T01:00Z'],
  ['a day without a midnight', '2025-04-25', null, 'Africa/Cairo', '2025-04-24T22:00Z'],
  ['the last minute', '2025-03-05', { hour: 23, minute: 59 }, 'Europe/Moscow', '2025-03-05T20:59Z'],
  ['a day that Samoa left out', '2011-12-30', null, 'Pacific/Apia', null],
])('the instant of a wall time: %s', (_, day, time, zone, instant) => {
  const expected = instant && new Date(instant);
  expect(wallDateTimeToUtc(wallFromDayKey(day), time, zone)).toEqual(expected);
});

// Null means a day that doesn't exist, so a wrong zone must not look the same.
test('an unknown time zone throws instead of giving null', () => {
  expect(() => wallDateTimeToUtc(wallFromDayKey('2025-03-05'), null, 'Europe/Atlantis')).toThrow();
});

test.each([
  ['an ordinary day', '2025-03-05', 'Europe/Moscow', '2025-03-04T21:00Z', 24],
  ['clocks go forward', '2024-03-31', 'Europe/Berlin', '2024-03-30T23:00Z', 23],
  ['clocks go back', '2024-10-27', 'Europe/Berlin', '2024-10-26T22:00Z', 25],
  ['midnight is skipped', '2024-09-08', 'America/Santiago', '2024-09-08T04:00Z', 23],
])('start and length of a day: %s', (_, day, timeZone, start, hours) => {
  const { from, to } = dayRange(wallFromDayKey(day), { timeZone });
  expect(from).toEqual(new Date(start));
  // The end is the start of the next wall day. Adding 24 hours instead would fail on the days with
  // 23 or 25.
  expect(to.getTime() - from.getTime()).toBe(hours * HOUR);
});

/**
 * All of March in Moscow, from midnight on the 1st to the exclusive midnight on 1 April.
 */
const march = { from: '2025-02-28T21:00Z', to: '2025-03-31T21:00Z' };

// The last day is that of the millisecond before the end, so an end at midnight adds no day. It is
// never earlier than the start, which keeps a record of no length on its day.
test.each([
  ['over midnight', '2025-03-05T22:00+03', '2025-03-06T02:00+03', ['2025-03-05', '2025-03-06']],
  ['until midnight', '2025-03-05T10:00+03', '2025-03-06T00:00+03', ['2025-03-05']],
  ['without an end', '2025-03-05T23:30+03', null, ['2025-03-05']],
  ['of no length at midnight', '2025-03-05T00:00+03', '2025-03-05T00:00+03', ['2025-03-05']],
  ['begun in February', '2025-02-27T10:00+03', '2025-03-02T10:00+03', ['2025-03-01', '2025-03-02']],
  ['over in February', '2025-02-27T10:00+03', '2025-03-01T00:00+03', []],
  ['without a date', null, null, []],
])('days occupied by a record %s', (_, start, end, days) => {
  // The suffix completes the offset, from `+03` to `+03:00`, and null stays null.
  const startsAt = start && `${start}:00`;
  const endsAt = end && `${end}:00`;
  expect(occupiedDayKeys({ startsAt, endsAt }, MOSCOW, march)).toEqual(days);
});

test('a record occupies at most 70 days', () => {
  // Five years within an equally long range, so only the cap can shorten the result.
  const forever = { startsAt: '2025-01-01T00:00Z', endsAt: '2030-01-01T00:00Z' };
  const range = { from: forever.startsAt, to: forever.endsAt };
  expect(occupiedDayKeys(forever, MOSCOW, range)).toHaveLength(70);
});

test('each day lists its records in their original order', () => {
  const trip = { id: 'trip', startsAt: '2025-03-04T10:00Z', endsAt: '2025-03-06T10:00Z' };
  const visit = { id: 'visit', startsAt: '2025-03-05T08:00Z', endsAt: null };
  // Days appear in the order in which records first reach them: visit opens the 5th, then trip
  // adds the 4th and 6th. Callers that need sorted lists must sort the records first, as
  // `plannedDays` does.
  expect([...bucketByDay([visit, trip], MOSCOW, march)]).toEqual([
    ['2025-03-05', [visit, trip]],
    ['2025-03-04', [trip]],
    ['2025-03-06', [trip]],
  ]);
});

test('records without a date come last, equal starts keep their order', () => {
  const records = [
    { id: 'someday', startsAt: null },
    { id: 'late', startsAt: '2025-03-05T12:00:00.000Z' },
    { id: 'same', startsAt: '2025-03-05T12:00:00Z' },
    { id: 'early', startsAt: '2025-03-05T08:00:00Z' },
  ];
  // `late` and `same` are one instant in two spellings, compared as milliseconds.
  expect(sortedByStart(records).map(({ id }) => id)).toEqual(['early', 'late', 'same', 'someday']);
});

// March 2025 begins on a Saturday: 5 empty cells and 31 days make 36, which needs six weeks.
// February 2021 fills exactly four.
test.each([
  [{ year: 2021, month: 2 }, 4, 0],
  [{ year: 2025, month: 3 }, 6, 5],
  [{ year: 2024, month: 12 }, 6, 6],
])('the month %o is shown in %i weeks', (month, weeks, emptyBefore) => {
  const rows = monthMatrix(month);
  expect(rows).toHaveLength(weeks);
  expect(rows.every((row) => row.length === 7)).toBe(true);
  expect(rows.flat().findIndex((cell) => cell !== null)).toBe(emptyBefore);
  for (const cell of rows.flat()) {
    // A date without a time is parsed as UTC, so `getUTCDay` gives its weekday in any zone, with 0
    // for Sunday.
    if (cell) expect(cell.weekday).toBe(new Date(cell.key).getUTCDay());
  }
});
