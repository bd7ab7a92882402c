/*
 * Checks which row comes next by comparing a fixed page with the rows that are left after a
 * change.
 */
import { expect, test } from 'vitest';
import { nextRow } from './nextRow';

/** «Today», a, b, «Later», c */
const PAGE = ['Today', 'a', 'b', 'Later', 'c'];
/**
 * Lower-case keys share one card; capitalised ones are headings without a card, which `nextRow`
 * never returns.
 */
const rowsOf = (keys: string[]) =>
  keys.map((key) => ({ key, card: /^[a-z]/.test(key) ? 'tasks' : undefined }));

test.each([
  ['a', ['Today', 'a', 'b', 'Later', 'c'], null],
  ['a', ['Today', 'b', 'Later', 'c'], 'b'],
  ['b', ['Today', 'a', 'Later', 'c', 'd'], 'c'],
  ['c', ['Today', 'a', 'b'], 'b'],
  ['a', ['Today', 'Later', 'c'], 'c'],
  ['c', ['All done'], null],
  ['put back', ['Today', 'a'], null],
  ['put back', ['Today', 'a', 'put back'], 'put back'],
])('after %s went and left %j, the reader goes on at %s', (gone, left, next) => {
  expect(nextRow(gone, rowsOf(PAGE), rowsOf(left))).toBe(next);
});
