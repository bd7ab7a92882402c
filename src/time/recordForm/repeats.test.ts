/*
 * Checks the labels of repeats, month arithmetic and the payload of a series.
 */
import { dayKey, wallFromDayKey } from '../wallDate';
import { addMonthsWall, repeatLabel, repeatUntil, seriesPayload } from './repeats';

const wednesday = wallFromDayKey('2025-03-05');

test.each([
  [null, 'Не повторять'],
  [[3], 'Каждую неделю'],
  [[1], 'По пн'],
  [[5, 4, 3, 2, 1], 'По будням'],
  [[1, 2, 3, 4, 5, 6, 0], 'Каждый день'],
  [[0, 6], 'По сб, вс'],
])('label of a repeat on %j that starts on a Wednesday: %s', (weekdays, label) => {
  expect(repeatLabel(weekdays, wednesday)).toBe(label);
});

test.each([
  ['2025-11-30', 3, '2026-02-28'],
  ['2024-01-31', 1, '2024-02-29'],
  ['2025-01-15', -1, '2024-12-15'],
])('%s plus %i months is %s', (from, months, to) => {
  expect(dayKey(addMonthsWall(wallFromDayKey(from), months))).toBe(to);
});

// From Wednesday 5 March, the series first takes place on Friday 7 March. An end on 6 March is
// before that and is dropped for the default, a month after the first day; an end on 7 March
// itself is kept.
test.each([
  [null, '2025-04-07'],
  ['2025-03-06', '2025-04-07'],
  ['2025-03-07', '2025-03-07'],
])('a repeat on Fridays and Mondays with the chosen end %s ends on %s', (own, endsOn) => {
  const until = own ? wallFromDayKey(own) : null;
  expect(
    seriesPayload(
      [5, 1],
      wednesday,
      (first) => repeatUntil(until, first) ?? addMonthsWall(first, 1),
    ),
  ).toEqual({ weekdays: [1, 5], endsOn });
});
