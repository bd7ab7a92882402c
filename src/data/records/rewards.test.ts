import { QueryClient } from '@tanstack/react-query';
import { vault } from '@/design/platform/__mocks__/secureStorage';
import { api } from '../api';
import { session } from '../session/__mocks__/SessionProvider';
import { runHook } from '../testing/runHook';
import { useRewards } from './rewards';

vi.mock('../api');
vi.mock('../session/SessionProvider');

test('stars of a child this phone has not met: the family is asked for, once at a time', async () => {
  vault.set('tamiro.session-token', 'token');
  const balances = [{ memberId: 'anna', stars: 0 }];
  const lists = { prizes: [], requests: [], history: [], goals: [], prizeWins: [] };
  const answer = { started: true, balances, ...lists };
  const fetch = () => runHook(new QueryClient(), () => useRewards()).refetch();
  vi.mocked(api.rewards).mockResolvedValueOnce(answer);
  await fetch();
  expect(session.refresh).not.toHaveBeenCalled();

  let arrive = () => {};
  session.refresh.mockReturnValueOnce(
    new Promise((resolve) => {
      arrive = resolve;
    }),
  );
  balances.push({ memberId: 'leva', stars: 3 });
  vi.mocked(api.rewards).mockResolvedValue(answer);
  await Promise.all([fetch(), fetch()]);
  expect(session.refresh).toHaveBeenCalledTimes(1);
  arrive();
  await fetch();
  expect(session.refresh).toHaveBeenCalledTimes(2);
});
