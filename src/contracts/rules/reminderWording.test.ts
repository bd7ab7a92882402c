/*
 * Checks the Russian wording of reminders, the test for whether a one-off record is over, and the
 * card copy that hides reminders no longer needed. Reminder values are either minutes before the
 * start or clock times built by `at`. Most tables pair one input with its exact phrase, while the
 * last test runs a whole card through `withShownReminders`.
 */
import type { CardPayload } from '../chat/cards';
import { reminderAtCode } from '../reminders';
import {
  formatReminderOffset,
  formatReminderOffsets,
  isPastOneOff,
  withShownReminders,
} from './reminderWording';

const at = (hour: number, minute: number, daysBefore = 0) =>
  reminderAtCode(hour * 60 + minute, daysBefore);

// The largest unit that divides evenly wins: 300 is 5 hours, but 61 and 90 stay in minutes. A
// count of one drops its number, so 1440 reads «за день».
test.each([
  [1, 'за минуту'],
  [10, 'за 10 минут'],
  [21, 'за 21 минуту'],
  [60, 'за час'],
  [61, 'за 61 минуту'],
  [90, 'за 90 минут'],
  [300, 'за 5 часов'],
  [1440, 'за день'],
  [10080, 'за 7 дней'],
  [at(7, 5), 'в 7:05'],
  [at(20, 0, 1), 'накануне в 20:00'],
  [at(18, 30, 2), 'за 2 дня в 18:30'],
  [at(23, 59, 7), 'за 7 дней в 23:59'],
])('the reminder %i reads «%s»', (value, text) => {
  expect(formatReminderOffset(value)).toBe(text);
});

// The start, 04:30 UTC, is 7:30 in Moscow and 14:30 in Vladivostok, and `here` takes precedence.
// Without a time, the wording falls back on the day reminder's minute (540 is 9:00), then on «в
// тот же день».
test.each([
  [{ hasExplicitTime: true }, 'в 7:30'],
  [{ hasExplicitTime: true, here: 'Asia/Vladivostok' }, 'в 14:30'],
  [{ hasExplicitTime: false, dayReminderMinute: 540 }, 'в 9:00'],
  [{ hasExplicitTime: false }, 'в тот же день'],
  [{ hasExplicitTime: true, startsAt: null }, 'в момент события'],
])('a reminder at the start of %o reads «%s»', (moment, text) => {
  const record = { startsAt: '2025-03-04T04:30:00Z', timeZone: 'Europe/Moscow', ...moment };
  expect(formatReminderOffset(0, record)).toBe(text);
});

// The values are deliberately out of order. Clock times on the same day share one «накануне».
test.each([
  [[], 'без напоминаний'],
  [
    [at(9, 0), 10, at(20, 0, 1), 60, at(8, 0, 1)],
    'за час, за 10 минут, накануне в 8:00 и 20:00, в 9:00',
  ],
  [[at(18, 0, 1), at(9, 0, 2), at(9, 0, 1)], 'за 2 дня в 9:00, накануне в 9:00 и 18:00'],
])('the reminders %j read «%s»', (values, text) => {
  expect(formatReminderOffsets(values)).toBe(text);
});

// 06:00 UTC is nine in Moscow, so 0 and `at(9, 0)` name the same time and only one stays. Both
// stay when the start's minute is unknown, and nine on the day before is never a duplicate.
test.each([
  [{ hasExplicitTime: true }, [0, 60, at(9, 0)], 'за час, в 9:00'],
  [{ hasExplicitTime: false, dayReminderMinute: 540 }, [0, at(9, 0)], 'в 9:00'],
  [
    { hasExplicitTime: true },
    [0, at(8, 0), at(9, 0), at(9, 0, 1)],
    'в 9:00, накануне в 9:00, в 8:00',
  ],
  [{ hasExplicitTime: false }, [0, at(9, 0)], 'в тот же день, в 9:00'],
  [{ hasExplicitTime: true }, [60, at(9, 0)], 'за час, в 9:00'],
])('for a record at nine, %o, the reminders %j name each time once', (moment, values, text) => {
  const record = { startsAt: '2025-03-04T06:00:00Z', timeZone: 'Europe/Moscow', ...moment };
  expect(formatReminderOffsets(values, record)).toBe(text);
});

/**
 * 21:00 UTC is midnight in Moscow, so this record belongs to 5 March and its day ends at 21:00 UTC
 * on the 5th.
 */
const untimed = {
  startsAt: '2025-03-04T21:00:00Z',
  hasExplicitTime: false,
  recurrence: null,
  reminderOffsetsMin: [60],
};
const weekly = { weekdays: [3], cadence: null, endsOn: null };

test.each([
  ['its day is not over', untimed, '2025-03-05T20:59:59Z', false],
  ['the next midnight has come', untimed, '2025-03-05T21:00:00Z', true],
  ['its hour has come', { ...untimed, hasExplicitTime: true }, '2025-03-04T21:00:00Z', true],
  ['it repeats', { ...untimed, recurrence: weekly }, '2026-01-01T00:00:00Z', false],
  ['it has no day', { ...untimed, startsAt: null }, '2026-01-01T00:00:00Z', false],
])('whether a one-off record is past: %s', (_why, record, now, isPast) => {
  expect(isPastOneOff(record, 'Europe/Moscow', now)).toBe(isPast);
});

test('reminders are worded even in a time zone that the phone does not know', () => {
  const moment = { ...untimed, hasExplicitTime: true, timeZone: 'Europe/Atlantis' };
  // The unknown zone gives way to the device's own, so the exact time depends on the machine
  // running the test.
  expect(formatReminderOffset(0, moment)).toMatch(/^в \d+:\d\d$/);
  expect(isPastOneOff(untimed, moment.timeZone, '2025-03-07T00:00:00Z')).toBe(true);
});

test('a card shows no reminders for one-off records that are past, nor for tasks without a day', () => {
  // The offsets must be null here, because a task's own offsets would be shown even without a day.
  const undated = { ...untimed, startsAt: null, reminderOffsetsMin: null };
  const records = [
    untimed,
    { ...untimed, recurrence: weekly },
    { ...undated, recordType: 'TASK' },
    { ...undated, recordType: 'EVENT' },
  ];
  const card = { timezone: 'Europe/Moscow', records } as unknown as CardPayload;
  const shown = withShownReminders(card, '2025-03-06T00:00:00Z');
  expect(shown.records.map((record) => record.reminderOffsetsMin)).toEqual([[], [60], [], null]);
  // The card passed in must keep its reminders, since the function returns new records.
  expect(card.records[0]?.reminderOffsetsMin).toEqual([60]);
});
