/*
 * Checks that an allowed route is kept and that other routes, foreign URLs, empty and absent
 * values fall back to Today.
 */
import { loginDestination } from './loginDestination';

// For an array the first entry decides, even if an allowed route follows it.
test.each([
  ['/settings/account', '/settings/account'],
  [['/settings/account', '/chat'], '/settings/account'],
  [['/chat', '/settings/account'], '/(tabs)/today'],
  ['/chat', '/(tabs)/today'],
  ['https://elsewhere.example', '/(tabs)/today'],
  ['', '/(tabs)/today'],
  [undefined, '/(tabs)/today'],
])('%s leads to %s', (next, destination) => {
  expect(loginDestination(next)).toBe(destination);
});
