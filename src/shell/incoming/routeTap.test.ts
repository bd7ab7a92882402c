/*
 * Checks what a tap triggers: postponing, counting and navigation. The router, the analytics and
 * the screen reader's helpers are mocked, so only the calls are observed.
 */
import { router } from 'expo-router';
import { trackUsage } from '@/data/analytics/usage';
import { routeTap } from './routeTap';

vi.mock('expo-router', () => ({ router: { navigate: vi.fn() } }));
vi.mock('@/data/analytics/usage', () => ({ trackUsage: vi.fn() }));
vi.mock('@/ui/spoken/pageStart', () => ({ awaitPage: vi.fn(), readAwaitedPage: vi.fn() }));

const putOff = vi.fn();
beforeEach(() => vi.clearAllMocks());

test('«Позже» postpones the reminder and opens its route', () => {
  // The route `/` is opened as `/today`, yet counted as `index`, because the screen's name is
  // taken from the original route, which contains none.
  routeTap({ id: 'later', button: 'later', data: { url: '/', deliveryId: 'd1' } }, putOff);
  expect(putOff).toHaveBeenCalledExactlyOnceWith('d1');
  expect(router.navigate).toHaveBeenCalledWith('/today', expect.anything());
  expect(trackUsage).toHaveBeenCalledWith('push_opened', { kind: 'later', screen: 'index' });
});

test('a notification without a valid route opens nothing, but is counted', () => {
  routeTap({ id: 'elsewhere', button: 'tap', data: { url: '//evil.example' } }, putOff);
  expect(router.navigate).not.toHaveBeenCalled();
  expect(trackUsage).toHaveBeenCalledWith('push_opened', { kind: 'open' });
});
