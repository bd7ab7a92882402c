/*
 * Checks three steps in turn: reading a phrase as a shift, moving an instant by a shift in Moscow
 * time, and finding the bounds of a named period. Expected instants are in UTC, three hours behind
 * Moscow.
 */
import { parseWhenPeriod } from './period';
import { applyShift, parseShiftText } from './shift';

test.each([
  ['на час позже', { days: 0, minutes: 60 }],
  ['На 2 часа позже!', { days: 0, minutes: 120 }],
  ['на 2 часа', null],
  ['на полчаса раньше', { days: 0, minutes: -30 }],
  ['полтора часа', { days: 0, minutes: 90 }],
  ['на 2 полчаса', null],
  ['на 3 дня', { days: 3, minutes: 0 }],
  ['на двадцать пять минут вперёд', { days: 0, minutes: 25 }],
  ['на неделю назад', { days: -7, minutes: 0 }],
  ['на месяц', { days: 0, minutes: 0, months: 1 }],
  ['на следующий день', { days: 1, minutes: 0 }],
  ['на 0 дней', null],
  ['через 2 дня', null],
])('the shift in «%s»', (phrase, shift) => {
  expect(parseShiftText(phrase)).toEqual(shift);
});

// Month shifts rebuild the time from hour and minute, so 07:15:42 comes back as 07:15:00. A shift
// of minutes alone keeps the 42 seconds.
test.each([
  ['2025-01-31T07:15:42Z', { days: 0, minutes: 0, months: 1 }, '2025-02-28T07:15:00.000Z'],
  ['2024-01-31T07:15:42Z', { days: 0, minutes: 0, months: 1 }, '2024-02-29T07:15:00.000Z'],
  ['2025-01-31T07:15:42Z', { days: 0, minutes: 0, months: -2 }, '2024-11-30T07:15:00.000Z'],
  ['2025-01-31T07:15:42Z', { days: 0, minutes: -30 }, '2025-01-31T06:45:42.000Z'],
])('%s moved by %o', (instant, shift, moved) => {
  expect(applyShift(instant, shift, 'Europe/Moscow').toISOString()).toBe(moved);
});

// Wednesday, 5 March 2025.
test.each([
  ['что на следующей неделе?', '2025-03-09T21:00:00.000Z', '2025-03-16T21:00:00.000Z'],
  ['на прошлой неделе', '2025-02-23T21:00:00.000Z', '2025-03-02T21:00:00.000Z'],
  ['в прошлом месяце', '2025-01-31T21:00:00.000Z', '2025-02-28T21:00:00.000Z'],
  ['в этом месяце', '2025-02-28T21:00:00.000Z', '2025-03-31T21:00:00.000Z'],
])('the period in «%s»', (phrase, from, to) => {
  // Midnight in Moscow is 21:00 UTC the day before, and `to` is the start of the following period:
  // last week ends at Monday 3 March, 00:00.
  const period = parseWhenPeriod(phrase, {
    now: '2025-03-05T07:00:00Z',
    timeZone: 'Europe/Moscow',
  });
  // A null period gives two undefined values, so the comparison fails instead of throwing.
  expect([period?.from.toISOString(), period?.to.toISOString()]).toEqual([from, to]);
});
