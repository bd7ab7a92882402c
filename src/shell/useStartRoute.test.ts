/*
 * Checks where the app goes from `/`, by running the hook with a mocked router and reading the
 * address it navigates to. The pathname stays `/`, so the hook keeps returning false and each run
 * has to navigate. The tests steer it through the shared `session` mock, the untaken notification
 * and the two stores.
 */
import { QueryClient } from '@tanstack/react-query';
import { router } from 'expo-router';
import { sessionStore } from '@/data/api/tokenStore';
import { notifications } from '@/data/platform/notifications';
import { session } from '@/data/session/__mocks__/SessionProvider';
import { childJoinStore } from '@/data/session/childJoinStore';
import { openScreen } from '@/data/testing/openScreen';
import { useStartRoute } from './useStartRoute';

// Vitest hoists these mocks above the imports, so their factories cannot use variables of this
// file.
vi.mock('expo-router', () => ({ router: { navigate: vi.fn() }, usePathname: () => '/' }));
vi.mock('@/data/platform/notifications', () => ({ notifications: { untaken: vi.fn() } }));
vi.mock('@/data/session/SessionProvider');
vi.mock('./tabs/tabs', () => ({ TAB_NAMES: ['today', 'calendar'] }));

const opensAt = async () => {
  // Cleared for each run, since one test calls this several times and expects a single navigation
  // each time.
  const navigate = vi.mocked(router.navigate).mockClear();
  const screen = openScreen(new QueryClient(), useStartRoute);
  expect(screen.now).toBe(false);
  await vi.waitFor(() => expect(navigate).toHaveBeenCalledOnce());
  screen.leave();
  return navigate.mock.lastCall?.[0];
};

// Only the address of a tab itself is followed, with its query kept; `/today/42` lies deeper than
// a tab and falls back to `/today`.
test.each([
  [undefined, '/today'],
  ['/calendar?day=2026-04-03', '/calendar?day=2026-04-03'],
  ['/today/42', '/today'],
  ['/', '/today'],
])('the start route of a member who tapped a notification for %s', async (url, place) => {
  session.status = 'signedIn';
  const tap = { id: 'start', button: 'tap', data: { url } };
  vi.mocked(notifications.untaken).mockReturnValue(url ? tap : null);
  expect(await opensAt()).toBe(place);
});

// The steps build on each other: the stores keep what the earlier ones saved. The last one makes
// the read fail, which must lead to `/join` and not show the onboarding again.
test('a signed-out user sees the onboarding once, a child who waits to join never', async () => {
  session.status = 'anonymous';
  expect(await opensAt()).toBe('/onboarding');
  await childJoinStore.save('token', 'SEMYA2');
  expect(await opensAt()).toBe('/join');
  await childJoinStore.clear();
  await sessionStore.markOnboardingSeen();
  expect(await opensAt()).toBe('/join');
  vi.spyOn(sessionStore, 'isOnboardingSeen').mockRejectedValue(new Error('Locked'));
  expect(await opensAt()).toBe('/join');
});
