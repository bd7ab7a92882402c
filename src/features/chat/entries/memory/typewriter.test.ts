/*
 * Runs tick from a blank page and checks the row and the characters reached.
 */
import { expect, test } from 'vitest';
import { BLANK_PAGE, tick } from './typewriter';

// With [10], six ticks of pause come first, then one character per tick: nine after tick 15, and
// the row ends on tick 16.
test.each([
  // lengths, ticks, row, chars
  [[10], 6, 0, 0],
  [[10], 7, 0, 1],
  [[10], 15, 0, 9],
  [[10], 16, 1, 0],
  [[10], 99, 1, 0],
  [[30], 7, 0, 2],
  [[100], 8, 0, 6],
  [[300], 39, 0, 297],
  [[300], 40, 1, 0],
  [[1, 10], 12, 1, 0],
  [[1, 10], 13, 1, 1],
])('rows of %j after %i ticks: %i written and %i characters', (lengths, ticks, row, chars) => {
  let progress = BLANK_PAGE;
  for (let count = 0; count < ticks; count++) progress = tick(progress, lengths);
  expect(progress).toMatchObject({ row, chars });
});
