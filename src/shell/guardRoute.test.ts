/*
 * Checks the redirects for each session status and that the list of areas keeps up with the files
 * in `src/routes`. The bypass is a flag shared through its module, so a test that arms it must
 * also use it up.
 */
import { readdirSync } from 'node:fs';
import { guardRoute } from './guardRoute';
import { joinNavBypass } from './joinNavBypass';
import { AREAS } from './routeAreas';

test.each([
  ['(tabs)', '/join', null],
  ['settings', '/join', null],
  ['a new screen that stands in no area', '/join', null],
  ['login', null, '/today'],
  ['child-wait', null, '/today'],
  ['reset', null, null],
  [undefined, null, null],
])(
  'from "%s" a signed-out user is redirected to %s, a member to %s',
  (segment, stranger, member) => {
    expect(guardRoute('anonymous', segment)).toBe(stranger);
    expect(guardRoute('signedIn', segment)).toBe(member);
    // While the session is loading nobody is redirected, whatever the route.
    expect(guardRoute('loading', segment)).toBeNull();
  },
);

test('every route says in `routeAreas.ts` who may open it', () => {
  const known = Object.values(AREAS).flat();
  // The path is relative to the working directory, so the tests have to be started from the
  // project's root. Folders such as `(tabs)` keep their names.
  const routes = readdirSync('src/routes').map((file) => file.replace(/\.tsx$/, ''));
  const isScreen = (route: string) => !/^_layout$|\.ts$/.test(route);
  expect(routes.filter((route) => isScreen(route) && !known.includes(route))).toEqual([]);
});

test('an armed bypass suppresses the redirect of a new member once', () => {
  joinNavBypass.armed = true;
  expect(guardRoute('signedIn', 'create-family')).toBeNull();
  // The first call has disarmed the bypass, so the same route redirects again.
  expect(guardRoute('signedIn', 'create-family')).toBe('/today');
});

test('a member may open an invite to another family', () => {
  expect(guardRoute('signedIn', 'join', true)).toBeNull();
  expect(guardRoute('signedIn', 'join')).toBe('/today');
});
