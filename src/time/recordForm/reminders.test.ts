/*
 * Covers the path of reminders through the form: which chips are offered, what a tap does, what is
 * sent, and which reminders still make sense for a given start. Numbers are minutes before the
 * start, while codes from `reminderAtCode` stand for a clock time on that day or an earlier one. A
 * fixed `now` keeps the lateness cases stable.
 */
import { reminderAtCode } from '@/contracts/reminders';
import { sampleEntry } from '../sampleEntry';
import { reminderSummary as shortSummary } from './offsetWording';
import {
  reminderChoices,
  reminderLabel,
  remindersForRequest,
  toggleReminder,
} from './reminderChoices';
import {
  entryReminderMoment,
  fitReminders,
  isReminderReachable,
  reachableReminders,
  reminderStartMinuteAt,
  reminderSummary,
} from './reminderReach';

const atNine = reminderAtCode(540);
/**
 * 1260 is 21:00, and the second argument puts it one day before the start.
 */
const theEveningBefore = reminderAtCode(1260, 1);
const now = new Date('2025-03-05T10:00:00Z');
const inMinutes = (minutes: number) => new Date(now.getTime() + minutes * 60_000);

test('reminder chips are sorted by offset, with clock times last', () => {
  // 60 is also a preset, yet its chip appears once, because the choices are merged in a set.
  const current = [atNine, 2880, theEveningBefore, 60, 90, 120, reminderAtCode(570, 2)];
  expect(reminderChoices(current).map(reminderLabel).join(' | ')).toBe(
    'В момент | За 10 мин | За час | За 90 мин | За 2 ч | За день | За 2 дн | ' +
      'За 2 дн в 9:30 | Накануне 21:00 | В 9:00',
  );
});

// Adding sorts the list, removing keeps its order. The second row is already full, so the tap on
// 10 changes nothing. The third shows that removal works even above the limit.
test.each([
  [[1440, 60], 0, [0, 60, 1440]],
  [[1440, 60, 0], 10, [1440, 60, 0]],
  [[1440, 60, 0, 10, 5], 60, [1440, 0, 10, 5]],
])('the reminders %j after a tap on %i: %j', (current, value, next) => {
  expect(toggleReminder(current, value)).toEqual(next);
});

// The order doesn't count as a change: 10 and 60 equal the defaults, so nothing is sent.
test.each([
  [null, undefined],
  [[], []],
  [[10, 60], undefined],
  [
    [60, 0],
    [0, 60],
  ],
])('with the defaults 60 and 10, the chosen reminders %j are sent as %j', (picked, sent) => {
  expect(remindersForRequest(picked, [60, 10])).toEqual(sent);
});

// A reminder due exactly now is already late: with 10 minutes left, 10 is dropped and 0 takes its
// place. The replacement comes from `fitReminders` alone, so `reachableReminders` may return an
// empty list.
test.each([
  [[60, 1440], 30, [10], []],
  [[1440], 61, [60], []],
  [[60, 10], 10, [0], []],
  [[atNine, 60, 0], 45, [atNine, 0], [atNine, 0]],
])(
  '%j, %i minutes before the start: fitted %j, reachable %j',
  (values, left, fitted, reachable) => {
    expect(fitReminders(values, inMinutes(left), now)).toEqual(fitted);
    expect(reachableReminders(values, inMinutes(left), now)).toEqual(reachable);
  },
);

test.each([null, inMinutes(-5), inMinutes(61)])('a start at %s keeps all reminders', (start) => {
  const values = [0, 5, 10, 30, 60];
  // `toBe` checks that the very same array comes back, not an equal copy.
  expect(fitReminders(values, start, now)).toBe(values);
});

test.each([
  [atNine, 540, true],
  [atNine, 530, false],
  [atNine, null, true],
  [theEveningBefore, 0, true],
])('reminder %i for a start at minute %s: reachable %s', (value, start, reachable) => {
  expect(isReminderReachable(value, start)).toBe(reachable);
});

// An explicit `allDay` wins over the midnight rule: false keeps 0:00 as a real time, true ignores
// 9:30. All-day records use the 480 passed below, which is 8:00.
test.each([
  ['00:00', undefined, null, 'Напомню за час, в 8:00'],
  ['00:00', false, 0, 'Напомню за час, в 0:00'],
  ['09:30', true, null, 'Напомню за час, в 8:00'],
  ['09:30', undefined, 570, 'Напомню за час, в 9:30'],
])('a record at %s with allDay %s starts at minute %s', (time, allDay, minute, summary) => {
  const entry = sampleEntry({ startsAt: `2025-03-05T${time}:00+03:00`, allDay });
  expect(reminderStartMinuteAt(entry.startsAt, entry.timezone, allDay)).toBe(minute);
  expect(reminderSummary([0, 60], entryReminderMoment(entry, entry.timezone, 480))).toBe(summary);
});

test('the short summary names the nearest offset first', () => {
  expect(shortSummary([2880, 1440, 120, 90, 60, 0])).toBe(
    'Напомню за 0 мин, за час, за 90 мин, за 2 ч, за день, за 2 дн.',
  );
  expect(shortSummary([])).toBeNull();
});
