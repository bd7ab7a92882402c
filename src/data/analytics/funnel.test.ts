/*
 * Walks one visitor through the funnel and past the sign-in, with every request failing, and
 * checks which steps were requested and under which visitor id.
 */
import { api } from '../api';
import { completeFunnel, trackFunnelStep } from './funnel';

vi.mock('../api');
vi.mock('../platform/client', () => ({ clientPlatform: () => 'android' }));

test('each step of the funnel is sent once per visitor, up to the sign-in', () => {
  const send = vi.mocked(api.funnelStep).mockRejectedValue(new Error('no connection'));
  // No step is recorded yet, so this sends no `signed_in`.
  completeFunnel();
  trackFunnelStep('index', 'site');
  trackFunnelStep('index');
  // Not a valid route step: it is remembered but not sent.
  trackFunnelStep('Create Family');
  trackFunnelStep('create-family/name');
  completeFunnel();
  trackFunnelStep('index');

  const visits = send.mock.calls.map(([step]) => step);
  expect(visits.map(({ step, source }) => [step, source])).toEqual([
    ['index', 'site'],
    ['create-family/name', undefined],
    ['signed_in', undefined],
    ['index', undefined],
  ]);
  const visitors = visits.map(({ visitorId }) => visitorId);
  expect(new Set(visitors.slice(0, 3)).size).toBe(1);
  // `completeFunnel` has replaced the visitor, so `index` counts again under a new id.
  expect(visitors[3]).not.toBe(visitors[0]);
});
