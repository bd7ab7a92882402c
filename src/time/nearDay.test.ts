/*
 * Checks which days around today have a name, and that a name is given only when the caller allows
 * it.
 */
import { nearDay, nearDayWord } from './nearDay';

/**
 * Tomorrow falls in another month and year, so comparing day numbers alone would fail. The same
 * date a year later must give null.
 */
const NEW_YEARS_EVE = { year: 2025, month: 12, day: 31 };

test.each([
  [{ year: 2025, month: 12, day: 29 }, null],
  [{ year: 2025, month: 12, day: 30 }, 'yesterday'],
  [NEW_YEARS_EVE, 'today'],
  [{ year: 2026, month: 1, day: 1 }, 'tomorrow'],
  [{ year: 2026, month: 1, day: 2 }, 'dayAfterTomorrow'],
  [{ year: 2026, month: 1, day: 3 }, null],
  [{ year: 2026, month: 12, day: 31 }, null],
])('on New Year’s Eve, %o is %s', (day, near) => {
  expect(nearDay(day, NEW_YEARS_EVE)).toBe(near);
});

test('a near day is named only with the allowed words', () => {
  const tomorrow = { year: 2026, month: 1, day: 1 };
  expect(nearDayWord(tomorrow, NEW_YEARS_EVE, ['today', 'tomorrow'])).toBe('завтра');
  expect(nearDayWord(tomorrow, NEW_YEARS_EVE, ['yesterday', 'today'])).toBeNull();
});
