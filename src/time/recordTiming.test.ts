/*
 * Checks how records are placed on days and against the clock: whether an event fills its day,
 * what label and phase it gets, which days it occupies in another time zone and which events
 * clash. Most records start from the sample entry, 15:00 to 16:00 UTC on 5 March 2025, which is
 * 18:00 in Moscow, and override the fields that matter.
 */
import { OWN_CLOCKS } from '@/contracts/rules/timezone';
import { eventPhase, findConflicts, isAllDayEvent, recordTimeOf, standsIn } from './recordTiming';
import { sampleEntry } from './sampleEntry';
import { dayRange, occupiedDayKeys, wallFromDayKey } from './wallDate';

const MOSCOW = 'Europe/Moscow';
/**
 * The start of 5 March in Moscow, which is three hours ahead of UTC.
 */
const MIDNIGHT = '2025-03-04T21:00:00Z';
const wednesday = { year: 2025, month: 3, day: 5 };

// Without a mark, an event must start at local midnight and, if it has an end, last at least 23
// hours. A mark overrides both rules, but a missing start overrides the mark.
test.each([
  ['23 hours from midnight', { startsAt: MIDNIGHT, endsAt: '2025-03-05T20:00:00Z' }, true],
  ['a minute less', { startsAt: MIDNIGHT, endsAt: '2025-03-05T19:59:00Z' }, false],
  ['midnight without an end', { startsAt: MIDNIGHT, endsAt: null }, true],
  ['midnight of another zone', { startsAt: '2025-03-05T00:00:00Z', endsAt: null }, false],
  ['marked as timed', { startsAt: MIDNIGHT, endsAt: null, allDay: false }, false],
  ['marked as all-day', { startsAt: '2025-03-05T09:00Z', endsAt: null, allDay: true }, true],
  ['without a date', { startsAt: null, endsAt: null, allDay: true }, false],
])('whether an event is all-day: %s', (_, record, allDay) => {
  expect(isAllDayEvent(record, MOSCOW)).toBe(allDay);
});

test.each([
  ['an all-day event', { startsAt: MIDNIGHT }, { time: '', note: 'Весь день' }],
  ['an all-day task', { startsAt: MIDNIGHT, recordType: 'TASK' }, { time: '', note: null }],
  ['an undated task', { startsAt: null, recordType: 'TASK' }, { time: '', note: null }],
  ['a timed event', {}, { time: '18:00', note: null }],
  ['one from yesterday', { startsAt: '2025-03-04T15:00:00Z' }, { time: 'вчера', note: null }],
] as const)('time label of %s', (_, fields, label) => {
  expect(recordTimeOf(sampleEntry(fields), wednesday, { timeZone: MOSCOW })).toEqual(label);
});

// The start belongs to the event and the end doesn't. Without an end it counts as an hour long, so
// at 16:00 sharp it is past.
test.each([
  ['2025-03-05T14:59:59Z', 'upcoming'],
  ['2025-03-05T15:00:00Z', 'now'],
  ['2025-03-05T15:59:00Z', 'now'],
  ['2025-03-05T16:00:00Z', 'past'],
])('an event at 15:00 without an end, at %s: %s', (now, phase) => {
  expect(eventPhase(sampleEntry(), now)).toBe(phase);
});

const KALININGRAD = 'Europe/Kaliningrad';
const VLADIVOSTOK = 'Asia/Vladivostok';
const NEW_YORK = 'America/New_York';
const BERLIN = 'Europe/Berlin';

// Midnight of 5 March in Vladivostok is still 09:00 on 4 March in New York, so plain conversion
// would show the wrong day. The expected keys are those of the record's own zone.
test.each([
  // A birthday on 5 March; holidays from 5 to 7 March.
  [MOSCOW, KALININGRAD, '2025-03-05', '2025-03-05', '2025-03-05'],
  [MOSCOW, VLADIVOSTOK, '2025-03-05', '2025-03-05', '2025-03-05'],
  [MOSCOW, NEW_YORK, '2025-03-05', '2025-03-05', '2025-03-05'],
  [VLADIVOSTOK, NEW_YORK, '2025-03-05', '2025-03-07', '2025-03-05 2025-03-06 2025-03-07'],
  [NEW_YORK, VLADIVOSTOK, '2025-03-05', '2025-03-07', '2025-03-05 2025-03-06 2025-03-07'],
  // The night in which clocks go forward in one of the two places.
  [MOSCOW, BERLIN, '2025-03-30', '2025-03-30', '2025-03-30'],
  [BERLIN, MOSCOW, '2025-03-30', '2025-03-31', '2025-03-30 2025-03-31'],
])('all-day records of %s keep their days in %s: %s to %s', (timezone, here, first, last, days) => {
  const startsAt = dayRange(wallFromDayKey(first), { timeZone: timezone }).from;
  // The end is the midnight after the last day. standsIn steps back a millisecond before it looks
  // up the day, or a holiday until 7 March would also take the 8th.
  const endsAt = first === last ? null : dayRange(wallFromDayKey(last), { timeZone: timezone }).to;
  const span = { from: '2025-03-01T00:00Z', to: '2025-04-10T00:00Z' };
  // Without the mark, the record must be recognised by midnight in its own zone, not in the
  // reader's.
  for (const allDay of [true, undefined]) {
    const record = { startsAt, endsAt, allDay, timezone };
    expect(occupiedDayKeys(standsIn(record, here), { timeZone: here }, span).join(' ')).toBe(days);
  }
});

test('an all-day record has the same days in OWN_CLOCKS and in the device’s named zone', () => {
  // An offset of 300 minutes is five hours behind UTC, as in New York on this date. The birthday
  // then starts at 16:00 here, which makes standsIn look up the record's own zone.
  const clocksHere = vi.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(300);
  const birthday = { startsAt: MIDNIGHT, allDay: true, timezone: MOSCOW };
  expect(standsIn(birthday, OWN_CLOCKS)).toEqual(standsIn(birthday, NEW_YORK));
  // The spy sits on the shared Date prototype, so it must not outlive this test.
  clocksHere.mockRestore();
});

test('a timed event keeps its instant in another time zone', () => {
  const lesson = { startsAt: MIDNIGHT, endsAt: null, allDay: false, timezone: MOSCOW };
  expect(standsIn(lesson, NEW_YORK)).toEqual({ startsAt: MIDNIGHT, endsAt: null });
});

test('only active events with a time that last less than a day can clash', () => {
  const swimming = sampleEntry({ id: 'swimming' });
  // All of these have the same participant as swimming, so each stays out of the result because of
  // its own field: type, status, completion, all-day mark, length or missing start.
  const others = [
    sampleEntry({ id: 'task', recordType: 'TASK' }),
    sampleEntry({ id: 'cancelled', status: 'CANCELLED' }),
    sampleEntry({ id: 'over', completedAt: '2025-03-05T10:00:00Z' }),
    sampleEntry({ id: 'holiday', allDay: true }),
    sampleEntry({ id: 'camp', startsAt: '2025-03-04T07:00:00Z', endsAt: '2025-03-07T15:00:00Z' }),
    sampleEntry({ id: 'someday', startsAt: null }),
  ];
  expect(findConflicts([swimming, ...others], MOSCOW)).toEqual(new Set());
  // Swimming has no end and counts until 16:00, so a start at 15:59 overlaps it by one minute.
  const dentist = sampleEntry({ id: 'dentist', startsAt: '2025-03-05T15:59:00Z' });
  expect(findConflicts([swimming, dentist, ...others], MOSCOW)).toEqual(
    new Set(['swimming', 'dentist']),
  );
});
