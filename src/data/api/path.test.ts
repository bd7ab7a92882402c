/*
 * Checks how ids and query values are encoded in URLs.
 */
import { path, query } from './path';

test('an id with special characters stays a single path segment', () => {
  expect(path`/memory/${'../families?a=1'}`).toBe('/memory/..%2Ffamilies%3Fa%3D1');
});

// Zero must survive: only undefined and null count as absent.
test.each([
  [{ from: '2026-04-03T09:00:00.000Z' }, '?from=2026-04-03T09%3A00%3A00.000Z'],
  [{ waitMs: 0, since: undefined }, '?waitMs=0'],
  [{ cursor: null }, ''],
])('the query string of %o', (values, text) => {
  expect(query(values)).toBe(text);
});
