/*
 * Fetches the rewards twice while an unknown child has stars and the family's refetch is still
 * unanswered, and expects a single request for the family.
 */
import { QueryClient } from '@tanstack/react-query';
import { vault } from '@/design/platform/__mocks__/secureStorage';
import { api } from '../api';
import { session } from '../session/__mocks__/SessionProvider';
import { ME } from '../session/me';
import { runHook } from '../testing/runHook';
import { useRewards } from './rewards';

vi.mock('../api');
vi.mock('../session/SessionProvider');

test('stars of an unknown child make the app refetch the family, once at a time', async () => {
  vault.set('tamiro.session-token', 'token');
  let arrive = () => {};
  const askForFamily = vi.fn(() => new Promise<unknown>((resolve) => (arrive = () => resolve({}))));
  const client = new QueryClient();
  // Set before the data, because `setQueryData` creates a query without a fetch function of its
  // own, and the refetch needs one.
  client.setQueryDefaults(ME.queryKey, { queryFn: askForFamily });
  client.setQueryData(ME.queryKey, { member: session.member, family: session.family });

  const balances = [{ memberId: 'anna', stars: 0 }];
  const lists = { prizes: [], requests: [], history: [], goals: [], prizeWins: [] };
  const answer = { started: true, balances, ...lists };
  // A copy for each answer: the `push` below would otherwise also change the data already in the
  // cache.
  vi.mocked(api.rewards).mockImplementation(async () => structuredClone(answer));
  const fetch = () => runHook(client, () => useRewards()).refetch();
  await fetch();
  expect(askForFamily).not.toHaveBeenCalled();

  balances.push({ memberId: 'leva', stars: 3 });
  await fetch();
  // The family's promise is still open here, so `cancelRefetch: false` joins that request instead
  // of starting another.
  await fetch();
  expect(askForFamily).toHaveBeenCalledTimes(1);
  arrive();
});
