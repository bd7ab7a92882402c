import { router } from 'expo-router';
import { trackUsage } from '@/data/analytics/usage';
import { routeTap } from './routeTap';

vi.mock('expo-router', () => ({ router: { navigate: vi.fn() } }));
vi.mock('@/data/analytics/usage', () => ({ trackUsage: vi.fn() }));

const snooze = vi.fn();
beforeEach(() => vi.clearAllMocks());

test('the tap that started the app is followed once', () => {
  const tap = { id: 'start', button: 'tap', data: { url: '/calendar?day=2026-04-03' } };
  routeTap(tap, snooze);
  routeTap(tap, snooze);
  expect(router.navigate).toHaveBeenCalledExactlyOnceWith(
    '/calendar?day=2026-04-03',
    expect.anything(),
  );
  expect(trackUsage).toHaveBeenCalledExactlyOnceWith('push_opened', {
    kind: 'open',
    screen: 'calendar',
  });
});

test('«Позже» puts the reminder off and opens its place', () => {
  routeTap({ id: 'later', button: 'later', data: { url: '/', deliveryId: 'd1' } }, snooze);
  expect(snooze).toHaveBeenCalledExactlyOnceWith('d1');
  expect(router.navigate).toHaveBeenCalledWith('/today', expect.anything());
  expect(trackUsage).toHaveBeenCalledWith('push_opened', { kind: 'later', screen: 'index' });
});

test('a notification without a good address only counts', () => {
  routeTap({ id: 'elsewhere', button: 'tap', data: { url: '//evil.example' } }, snooze);
  expect(router.navigate).not.toHaveBeenCalled();
  expect(trackUsage).toHaveBeenCalledWith('push_opened', { kind: 'open' });
});
