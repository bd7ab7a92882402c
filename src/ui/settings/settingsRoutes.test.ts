/*
 * Checks two known sections, a missing one, and `constructor`, which a lookup in a plain object
 * would find by inheritance.
 */
import { settingsRouteForSection } from './settingsRoutes';

test.each([
  ['login', '/settings/account'],
  ['consent', '/settings/privacy?section=consent'],
  ['constructor', null],
  [undefined, null],
])('an old link to %s leads to %s', (section, path) => {
  expect(settingsRouteForSection(section)).toBe(path);
});
