/*
 * Checks which days the calendar shows and which instants it requests for them, including changes
 * of month, year and clock.
 */
import { expect, test } from 'vitest';
import { wallFromDayKey } from '@/time/wallDate';
import { queryWindow, shownSpan } from './spans';

// 31 March adds seven agenda days, up to 7 April. 1 March is a Sunday, so its week reaches back to
// 23 February. In Berlin the offset changes within the month, so both ends need their own.
test.each([
  ['2026-03-15', 'Europe/Moscow', '2026-03-01T00:00+03:00', '2026-04-01T00:00+03:00'],
  ['2026-03-31', 'Europe/Moscow', '2026-03-01T00:00+03:00', '2026-04-07T00:00+03:00'],
  ['2026-03-01', 'Europe/Moscow', '2026-02-23T00:00+03:00', '2026-04-01T00:00+03:00'],
  ['2026-12-28', 'Asia/Vladivostok', '2026-12-01T00:00+10:00', '2027-01-04T00:00+10:00'],
  ['2026-03-15', 'Europe/Berlin', '2026-03-01T00:00+01:00', '2026-04-01T00:00+02:00'],
  // The window ends with a day that has no midnight.
  ['2026-08-30', 'America/Santiago', '2026-08-01T00:00-04:00', '2026-09-06T01:00-03:00'],
])('%s in %s requests the records from %s to %s', (day, timeZone, from, to) => {
  expect(queryWindow(wallFromDayKey(day), { timeZone })).toEqual({
    from: new Date(from),
    to: new Date(to),
  });
});

test('the visible span is the week strip plus seven days from the selected one, or the month', () => {
  const saturday = wallFromDayKey('2026-03-28');
  // The end is exclusive: Saturday the 28th plus seven days gives 4 April, and 3 April is the last
  // day shown.
  expect(shownSpan(saturday, false)).toEqual({ first: '2026-03-23', end: '2026-04-04' });
  expect(shownSpan(saturday, true)).toEqual({ first: '2026-03-01', end: '2026-04-01' });
});
