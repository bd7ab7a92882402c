/*
 * Gives real query clients stubbed query functions, and checks what the results leave in the
 * shared connectivity state: whether the service was reached, and how old the lists are.
 */
import { onlineManager } from '@tanstack/react-query';
import { ApiError } from '../api/errors';
import { ME_KEY } from '../cache/keys';
import { connectivity, noteRestoredData, resetConnectivity } from '../offline/connectivity';
import { createQueryClient } from './queryClient';

test('requests are sent even if the browser reports being offline; their result decides', async () => {
  vi.useFakeTimers();
  onlineManager.setOnline(false);
  const client = createQueryClient();
  const queryFn = vi.fn(() => Promise.reject(new ApiError(0, '')));
  const asking = client.fetchQuery({ queryKey: ['deeds-tasks'], queryFn }).catch(() => {});
  // `retryNetworkOnly` treats status 0 as no response: it agrees at failure counts 0 and 1 and
  // declines at 2, hence three calls. The faked minute covers the waits between them.
  await vi.advanceTimersByTimeAsync(60_000);
  await asking;
  expect(queryFn).toHaveBeenCalledTimes(3);
  expect(connectivity().reach).toBe('offline');

  const refused = vi.fn(() => Promise.reject(new ApiError(500, '')));
  await client.fetchQuery({ queryKey: ['deeds-notes'], queryFn: refused }).catch(() => {});
  expect(refused).toHaveBeenCalledTimes(1);
  onlineManager.setOnline(true);
  vi.useRealTimers();
});

test('persisted lists stay as old as they are while only the session is checked', async () => {
  resetConnectivity();
  noteRestoredData(1000);
  const client = createQueryClient();
  const fetch = (key: string) => client.fetchQuery({ queryKey: [key], queryFn: () => [] });
  // `me` isn't a persisted key, so its success proves the connection but leaves `freshAt` at 1000.
  await fetch(ME_KEY);
  expect(connectivity()).toEqual({ reach: 'online', freshAt: 1000 });
  await fetch('deeds-tasks');
  expect(connectivity().freshAt).toBeGreaterThan(1000);
});
