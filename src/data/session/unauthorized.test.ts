/*
 * Sends requests that fail through the query client and a stubbed `fetch`, and counts the calls of
 * one listener. A 401 has to reach it exactly once, whether it comes from a query, a bare mutation
 * or a mutation hook. A 403, or a 401 from before a new epoch, still rejects but leaves the
 * listener alone.
 */
import { MutationObserver } from '@tanstack/react-query';
import { vault } from '@/design/platform/__mocks__/secureStorage';
import { api } from '../api';
import { beginEpoch } from '../api/epoch';
import { useDeleteRecord } from '../records/calendar';
import { createQueryClient } from '../sync/queryClient';
import { runHook } from '../testing/runHook';
import { onUnauthorized } from './unauthorized';

vi.mock('./SessionProvider');

const client = createQueryClient();
const refused = vi.fn();
let answer: () => Response;

beforeEach(() => {
  vault.set('tamiro.session-token', 'token');
  vi.stubGlobal('fetch', async () => answer());
  refused.mockClear();
});
beforeAll(() => onUnauthorized(refused));
afterAll(() => void vi.unstubAllGlobals());

const askForList = () =>
  client.fetchQuery({ queryKey: ['list'], queryFn: () => api.reminders('token') });

test.each([
  ['a list', askForList],
  [
    'a change',
    () => new MutationObserver(client, { mutationFn: () => api.revokeInvites('token') }).mutate(),
  ],
  ['taking back a record', () => runHook(client, useDeleteRecord).mutateAsync('tea')],
])('a 401 for %s is reported', async (_name, send) => {
  answer = () => new Response('{}', { status: 401 });
  await expect(send()).rejects.toThrow();
  expect(refused).toHaveBeenCalledOnce();
});

test.each([
  ['what was meant for the member before', 401, beginEpoch],
  ['what this member may not do', 403, () => {}],
])(
  'a refusal that is not about the session is not reported: %s',
  async (_name, status, meanwhile) => {
    // The epoch moves on while the request is under way, so the 401 belongs to the one before. In
    // the 403 row only the status differs.
    answer = () => {
      meanwhile();
      return new Response('{}', { status });
    };
    await expect(askForList()).rejects.toThrow();
    expect(refused).not.toHaveBeenCalled();
  },
);
