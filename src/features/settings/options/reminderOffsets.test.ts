/*
 * Checks the summary of default offsets and the outcome of tapping an option.
 */
import { reminderOffsetsSummary, toggledDefaultOffsets } from './reminderOffsets';

// Offsets come in unsorted or ascending and read from the earliest reminder to the latest.
test.each([
  [[], 'без напоминаний'],
  [[0, 60, 1440], 'за день, за час, в момент начала'],
  [[45, 1440], 'за день, за 45 мин'],
])('%o reads «%s»', (offsets, text) => {
  expect(reminderOffsetsSummary(offsets)).toBe(text);
});

// Null stands for a tap without effect. Adding sorts the list, while removing keeps its order, as
// in [1440, 10].
test.each([
  [[1440], 1440, null],
  [[1440], 0, [0, 1440]],
  [[60, 10], 1440, [10, 60, 1440]],
  [[1440, 60, 10], 30, null],
  [[1440, 60, 10], 60, [1440, 10]],
])('%o with a tap on %i: %o', (offsets, value, result) => {
  expect(toggledDefaultOffsets(offsets, value)).toEqual(result);
});
