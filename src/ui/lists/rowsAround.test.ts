import { expect, test } from 'vitest';
import { rowsAround } from './rowsAround';

test.each([
  ['a', 'bcd'],
  ['b', 'cda'],
  ['d', 'cba'],
  ['gone', 'abcd'],
])('from %s one goes on through %s', (row, others) => {
  expect(rowsAround(row, [...'abcd']).join('')).toBe(others);
});
