import { guardRoute } from './guardRoute';
import { joinNavBypass } from './joinNavBypass';

test.each([
  ['anonymous', 'today', '/join'],
  ['anonymous', '(tabs)', '/join'],
  ['anonymous', 'login', null],
  ['anonymous', 'reset', null],
  ['anonymous', undefined, null],
  ['signedIn', 'login', '/today'],
  ['signedIn', 'onboarding', '/today'],
  ['signedIn', 'enter', null],
  ['signedIn', '(tabs)', null],
  ['loading', 'today', null],
  ['loading', 'login', null],
] as const)('%s on "%s" goes to %s', (status, segment, target) => {
  expect(guardRoute(status, segment)).toBe(target);
});

test('a flow that armed the bypass keeps its new member once', () => {
  joinNavBypass.armed = true;
  expect(guardRoute('signedIn', 'create-family')).toBeNull();
  expect(guardRoute('signedIn', 'create-family')).toBe('/today');
});

test('a member may open an invite to another family', () => {
  expect(guardRoute('signedIn', 'join', true)).toBeNull();
  expect(guardRoute('signedIn', 'join')).toBe('/today');
});
