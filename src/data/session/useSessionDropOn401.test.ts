/*
 * Checks which failures count as the end of the current session: a 401 does, unless a new epoch
 * begins while the request is under way, and a 403 does not.
 */
import { api } from '../api';
import { beginEpoch } from './epoch';
import { isSessionRefused } from './useSessionDropOn401';

vi.mock('./SessionProvider');

test.each([
  [401, 'anna', true],
  [401, 'oleg', false],
  [403, 'anna', false],
])('status %i, meant for anna while %s is signed in', async (status, now, isRefused) => {
  vi.stubGlobal('fetch', async () => {
    if (now === 'oleg') beginEpoch();
    return new Response('{}', { status });
  });
  const error = await api.reminders('token-anna').catch((failure) => failure);
  expect(isSessionRefused(error)).toBe(isRefused);
  vi.unstubAllGlobals();
});
