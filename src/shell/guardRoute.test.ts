import { readdirSync } from 'node:fs';
import { guardRoute } from './guardRoute';
import { joinNavBypass } from './joinNavBypass';

/** The first segments of all routes, built or still to come, by who may stay there. */
const MEMBERS = [
  '(tabs)',
  'today',
  'member',
  'memory',
  'chat',
  'compose',
  'deeds',
  'appearance',
  'profile',
  'family-settings',
  'settings',
  'joined',
  'family-ready',
];
const ENTRY = [
  'onboarding',
  'join',
  'invite',
  'create-family',
  'login',
  'forgot-password',
  'child-wait',
];
const OPEN = ['delete-account', 'enter', 'reset', 'verify'];

test.each([
  ...MEMBERS.map((segment) => [segment, '/join', null] as const),
  ...ENTRY.map((segment) => [segment, null, '/today'] as const),
  ...[...OPEN, undefined].map((segment) => [segment, null, null] as const),
])('from "%s" a stranger goes to %s, a member to %s', (segment, stranger, member) => {
  expect(guardRoute('anonymous', segment)).toBe(stranger);
  expect(guardRoute('signedIn', segment)).toBe(member);
  expect(guardRoute('loading', segment)).toBeNull();
});

test('no route is open to strangers merely because it was forgotten', () => {
  const known = [...MEMBERS, ...ENTRY, ...OPEN, 'index'];
  const routes = readdirSync('src/routes').map((file) => file.replace(/\.tsx?$/, ''));
  expect(routes.filter((route) => !/^[_+]/.test(route) && !known.includes(route))).toEqual([]);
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
