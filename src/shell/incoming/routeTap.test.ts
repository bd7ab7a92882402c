import { router } from 'expo-router';
import { trackUsage } from '@/data/analytics/usage';
import { routeTap } from './routeTap';

vi.mock('expo-router', () => ({ router: { navigate: vi.fn(), replace: vi.fn() } }));
vi.mock('../tabs/tabs', () => ({ TAB_NAMES: ['today', 'calendar'] }));
vi.mock('@/data/analytics/usage', () => ({ trackUsage: vi.fn() }));

const putOff = vi.fn();
const isOpen = { isStarting: false, putOff };
beforeEach(() => vi.clearAllMocks());

test.each([
  ['/calendar?day=2026-04-03', 'calendar'],
  ['/', 'index'],
])('a tab takes the place of the start page: %s', (url, screen) => {
  routeTap({ id: 'start', button: 'tap', data: { url } }, { isStarting: true, putOff });
  expect(router.replace).toHaveBeenCalledExactlyOnceWith(url === '/' ? '/today' : url);
  expect(router.navigate).not.toHaveBeenCalled();
  expect(trackUsage).toHaveBeenCalledExactlyOnceWith('push_opened', { kind: 'open', screen });
});

test('a card lies over the start page, which leads to Today afterwards', () => {
  routeTap(
    { id: 'start', button: 'tap', data: { url: '/today/42' } },
    { isStarting: true, putOff },
  );
  expect(router.navigate).toHaveBeenCalledWith('/today/42', expect.anything());
});

test('«Позже» puts the reminder off and opens its place', () => {
  routeTap({ id: 'later', button: 'later', data: { url: '/', deliveryId: 'd1' } }, isOpen);
  expect(putOff).toHaveBeenCalledExactlyOnceWith('d1');
  expect(router.navigate).toHaveBeenCalledWith('/today', expect.anything());
  expect(trackUsage).toHaveBeenCalledWith('push_opened', { kind: 'later', screen: 'index' });
});

test('a notification without a good address only counts', () => {
  routeTap({ id: 'elsewhere', button: 'tap', data: { url: '//evil.example' } }, isOpen);
  expect(router.navigate).not.toHaveBeenCalled();
  expect(trackUsage).toHaveBeenCalledWith('push_opened', { kind: 'open' });
});
