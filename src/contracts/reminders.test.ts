/*
 * Pins down how reminders are stored as single numbers, sorted, changed and judged late. Zero and
 * positive values are minutes before the start; negative ones encode a clock time on the same day
 * or up to seven days before.
 */
import {
  applyReminderChange,
  compareReminders,
  type DecodedReminder,
  decodeReminder,
  lateReminderOffsets,
  reminderAtCode,
  toggleReminderValue,
} from './reminders';

// A clock time is encoded as -(days × 1440 + minute + 1): seven days before at minute 1439 gives
// -(10080 + 1439 + 1) = -11520. The added 1 keeps midnight of the same day apart from offset 0.
test.each<[number, DecodedReminder]>([
  [0, { kind: 'offset', minutes: 0 }],
  [527_040, { kind: 'offset', minutes: 527_040 }],
  [-1, { kind: 'at', daysBefore: 0, minuteOfDay: 0 }],
  [-1441, { kind: 'at', daysBefore: 1, minuteOfDay: 0 }],
  [-11_520, { kind: 'at', daysBefore: 7, minuteOfDay: 1439 }],
])('the reminder value %i is decoded', (value, reminder) => {
  expect(decodeReminder(value)).toEqual(reminder);
  if (reminder.kind === 'at') {
    expect(reminderAtCode(reminder.minuteOfDay, reminder.daysBefore)).toBe(value);
  }
});

test.each([
  [1440, 0],
  [60, 8],
  [7.5, 0],
])('a clock time at minute %d, %d days before, cannot be encoded', (minute, days) => {
  expect(() => reminderAtCode(minute, days)).toThrow(
    new RangeError(`Недопустимое время напоминания: ${minute}/${days}`),
  );
});

test('reminders are sorted by when they fire, with clock times after the offsets', () => {
  // -1921 is 08:00 on the day before and -481 is 08:00 on the day itself.
  expect([10, 1440, -481, 60, -1921].sort(compareReminders)).toEqual([1440, 60, 10, -1921, -481]);
});

test('a reminder can be added and removed, but there are never more than three', () => {
  expect(toggleReminderValue([60, 10, 0], 10)).toEqual([60, 0]);
  expect(toggleReminderValue([10], 60)).toEqual([60, 10]);
  // Adding to a full list gives null, so a caller must handle that case.
  expect(toggleReminderValue([60, 10, 0], 1440)).toBeNull();
});

// Here a full list comes back unchanged, in its old order. Removing drops all copies of a value.
test.each([
  ['add', 10, [0, 10, 60], [60, 10, 0]],
  ['add', 1440, [10, 60, 0], [10, 60, 0]],
  ['remove', 10, [10, 60, 10], [60]],
  ['remove', 5, [60, 10], [60, 10]],
] as const)('the reminder change «%s %i» is applied to %j', (op, value, before, after) => {
  expect(applyReminderChange(before, { op, value })).toEqual(after);
});

test('half an hour before the start, offsets of 30 minutes or more are late', () => {
  const now = new Date('2026-03-30T09:00:00Z');
  const startsAt = new Date('2026-03-30T09:30:00Z');
  // An offset of exactly 30 is already late, and 29 is not. Clock times are left out, and the list
  // is empty without a start or once it has come.
  expect(lateReminderOffsets([1440, 60, 30, 29, 0, -481], startsAt, now)).toEqual([1440, 60, 30]);
  expect(lateReminderOffsets([60], now, now)).toEqual([]);
  expect(lateReminderOffsets([60], null, now)).toEqual([]);
});
