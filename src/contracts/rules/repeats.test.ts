/*
 * Checks which days a repeating series falls on and how its rule is put into Russian. The date
 * tests build a rule with `series`, which by default happens daily at local midnight, and narrow
 * it by weekday, cadence, end or time. The wording tests cover the cadence alone, then the full
 * phrase with its end date. Weekdays count from 0 for Sunday throughout, though phrases list them
 * from Monday.
 */
import type { SeriesCadence } from '../calendar';
import {
  cadencePhrase,
  firstOccurrenceFrom,
  normalizeWeekdays,
  occurrencesAfter,
  occurrencesTailAfter,
  repeatPhrase,
  type SeriesRule,
} from './repeats';
import { getZonedParts } from './zonedTime';

const EVERY_DAY = [0, 1, 2, 3, 4, 5, 6];

const series = (rule: Partial<SeriesRule>): SeriesRule => ({
  weekdays: EVERY_DAY,
  cadence: null,
  endsOn: null,
  timeMinutes: null,
  ...rule,
});

/** The days between two dates on which the series happens, both excluded. */
const daysOf = (rule: Partial<SeriesRule>, after: string, before: string) =>
  occurrencesAfter(series(rule), `${after}T00:00Z`, `${before}T00:00Z`, 'UTC')
    .map((start) => start.toISOString().slice(0, 10))
    .filter((day) => day !== before);

/**
 * The anchor is a Monday, and only its week matters: weeks an even number away from it count, in
 * both directions.
 */
const fortnightly: SeriesCadence = { kind: 'weekly', intervalWeeks: 2, anchor: '2026-03-02' };

// Day 31 is capped at the month's length, so it gives 29 February in 2028. The weekday filter
// applies after that cap: 31 January and 28 February 2026 are Saturdays and drop out instead of
// moving. For the last Friday, 30 January qualifies because 30 + 7 exceeds 31, while the 23rd does
// not.
test.each<[string, Partial<SeriesRule>, string, string, string[]]>([
  [
    'the 31st falls on the last day of a short month',
    { cadence: { kind: 'monthDay', day: 31 } },
    '2028-01-31',
    '2028-05-01',
    ['2028-02-29', '2028-03-31', '2028-04-30'],
  ],
  [
    'a monthly day counts only on its weekdays',
    { cadence: { kind: 'monthDay', day: 31 }, weekdays: [1, 2, 3, 4, 5] },
    '2026-01-01',
    '2026-05-01',
    ['2026-03-31', '2026-04-30'],
  ],
  [
    '29 February is the 28th in other years',
    { cadence: { kind: 'yearly', month: 2, day: 29 } },
    '2027-01-01',
    '2029-01-01',
    ['2027-02-28', '2028-02-29'],
  ],
  [
    'the last Friday',
    { cadence: { kind: 'monthWeek', week: -1 }, weekdays: [5] },
    '2026-01-01',
    '2026-04-01',
    ['2026-01-30', '2026-02-27', '2026-03-27'],
  ],
  [
    'only some months have a fifth Monday',
    { cadence: { kind: 'monthWeek', week: 5 }, weekdays: [1] },
    '2026-01-01',
    '2026-07-01',
    ['2026-03-30', '2026-06-29'],
  ],
  [
    'every other week, before the anchor too',
    { cadence: fortnightly, weekdays: [1, 3] },
    '2026-02-14',
    '2026-03-20',
    ['2026-02-16', '2026-02-18', '2026-03-02', '2026-03-04', '2026-03-16', '2026-03-18'],
  ],
  [
    'the day of the end still counts',
    { endsOn: new Date('2026-01-03T10:00:00Z') },
    '2026-01-01',
    '2026-02-01',
    ['2026-01-02', '2026-01-03'],
  ],
])('days of a repeat: %s', (_why, rule, after, before, days) => {
  expect(daysOf(rule, after, before)).toEqual(days);
});

// In Berlin, clocks jump from 2:00 to 3:00 on 31 March 2024, so 2:30 is missing that night. The
// UTC times on either side differ by an hour because the offset has changed.
test('a repeat skips only the night in which its time does not exist', () => {
  const halfPastTwo = series({ timeMinutes: 150 });
  const starts = occurrencesAfter(
    halfPastTwo,
    '2024-03-29T12:00:00Z',
    '2024-04-01T12:00:00Z',
    'Europe/Berlin',
  );
  expect(starts.map((start) => start.toISOString())).toEqual([
    '2024-03-30T01:30:00.000Z',
    '2024-04-01T00:30:00.000Z',
  ]);
});

// The 18:00 occurrence on 2 March is later than the starting moment but still left out, as
// counting begins on the next local day. A horizon one minute before the next start finds nothing.
test('the remaining occurrences start on the next day and include the horizon', () => {
  const evenings = series({ timeMinutes: 1080 });
  const tail = (horizon: string) =>
    occurrencesTailAfter(evenings, '2026-03-02T10:00:00Z', horizon, 'UTC');
  expect(tail('2026-03-02T10:00:00Z')).toBeNull();
  expect(tail('2026-03-03T17:59:00Z')).toBeNull();
  expect(tail('2026-03-04T18:00:00Z')).toEqual({
    remaining: 2,
    last: new Date('2026-03-04T18:00:00Z'),
  });
});

// 1 March has just passed, so the yearly repeat comes 364 days later, within the 370 days
// searched. That day is a Monday too, so asking for Wednesday finds nothing.
test('the first occurrence may be on the given day or up to a year later', () => {
  const monday = getZonedParts('2026-03-02T10:00:00Z', 'UTC');
  const first = (rule: Partial<SeriesRule>) =>
    firstOccurrenceFrom(series(rule), monday, 'UTC')?.toISOString().slice(0, 10);
  expect(first({ weekdays: [1] })).toBe('2026-03-02');
  expect(first({ endsOn: new Date('2026-03-02T00:00:00Z') })).toBe('2026-03-02');
  expect(first({ weekdays: [0], endsOn: new Date('2026-03-07T23:00:00Z') })).toBeUndefined();
  expect(first({ cadence: { kind: 'yearly', month: 3, day: 1 } })).toBe('2027-03-01');
  expect(first({ cadence: { kind: 'yearly', month: 3, day: 1 }, weekdays: [3] })).toBeUndefined();
});

// A monthly week uses only the first weekday given, and Sunday if the list is empty. The second
// week takes «во» instead of «в».
test.each<[number[], SeriesCadence | null, string | null]>([
  [[1], null, null],
  [[1, 3], fortnightly, 'через неделю по пн и ср'],
  [[6], fortnightly, 'через неделю по субботам'],
  [[0, 1, 1], fortnightly, 'через неделю по пн и вс'],
  [[5, 3, 1], { ...fortnightly, intervalWeeks: 3 }, 'раз в 3 недели по пн, ср и пт'],
  [EVERY_DAY, { kind: 'monthDay', day: 15 }, 'каждый месяц 15-го числа'],
  [EVERY_DAY, { kind: 'yearly', month: 11, day: 12 }, 'каждый год 12 ноября'],
  [[6], { kind: 'monthWeek', week: 1 }, 'в первую субботу месяца'],
  [[3], { kind: 'monthWeek', week: 2 }, 'во вторую среду месяца'],
  [[], { kind: 'monthWeek', week: -1 }, 'в последнее воскресенье месяца'],
])('the weekdays %j with the cadence %o read «%s»', (weekdays, cadence, phrase) => {
  expect(cadencePhrase(weekdays, cadence)).toBe(phrase);
});

const monthly = { kind: 'monthDay', day: 5 } as const;

// 21:00 UTC on 30 December is already the 31st in Moscow, so the phrase must name the local day. A
// monthly cadence replaces the weekdays in the text.
test.each([
  [[6], null, null, 'по субботам'],
  [[0], null, null, 'по воскресеньям'],
  [[3, 1], null, null, 'по пн и ср'],
  [[0, 6], null, null, 'по выходным'],
  [[1, 2, 3, 4, 5], null, null, 'по будням'],
  [[1, 2, 3, 4, 5, 6, 0], null, null, 'каждый день'],
  [[3], null, '2025-12-30T21:00:00Z', 'по средам до 31 декабря'],
  [[1, 3], monthly, null, 'каждый месяц 5-го числа'],
  [[1, 3], monthly, '2025-12-30T21:00:00Z', 'каждый месяц 5-го числа до 31 декабря'],
] as const)('a repeat on %o, cadence %o, until %s is «%s»', (weekdays, cadence, endsOn, text) => {
  expect(repeatPhrase({ weekdays, cadence, endsOn }, 'Europe/Moscow')).toBe(text);
});

// Labels such as «по будням» are looked up by the joined digits, so an unsorted or repeated day
// would miss its name.
test('weekdays are sorted and have no duplicates', () => {
  expect(normalizeWeekdays([3, 1, 3])).toEqual([1, 3]);
});
