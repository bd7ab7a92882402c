/*
 * Checks the order of the other rows, also for a key that isn't listed.
 */
import { expect, test } from 'vitest';
import { rowsAround } from './rowsAround';

test.each([
  ['a', 'bcd'],
  ['b', 'cda'],
  ['d', 'cba'],
  ['gone', 'abcd'],
])('the rows to go on with after %s: %s', (row, others) => {
  expect(rowsAround(row, [...'abcd']).join('')).toBe(others);
});
