/*
 * Adds entries one at a time and compares the ids sent by each call of `chatMarkShown`. The mocked
 * call fails, hangs or succeeds in turn, which shows when an answer is sent again: after a
 * failure, but not while its report is still running. The steps build on each other, so each
 * `slice` skips the calls that were checked before.
 */
import { QueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import type { ChatEntry } from '@/contracts/chat/entries';
import { api } from '@/data/api';
import { CHAT_HISTORY_KEY } from '@/data/cache/keys';
import { openScreen } from '@/data/testing/openScreen';
import { vault } from '@/design/platform/__mocks__/secureStorage';
import { answered, said } from '../model/sampleEntries';
import { useMarkShown } from './useMarkShown';

vi.mock('@/data/api');

const pending = (id: string) => answered(id, 'chat_reply', { status: 'PENDING' });

test('new answers are reported as shown once, with a retry after a failure', async () => {
  vault.set('tamiro.session-token', 'token');
  const report = vi.mocked(api.chatMarkShown).mockRejectedValueOnce(new Error('Сбой'));
  const reported = () => report.mock.calls.map(([, { ids }]) => ids);
  const talk: ChatEntry[] = [said('question'), pending('first')];
  const client = new QueryClient();
  const chat = openScreen(client, () => {
    const [entries, setEntries] = useState(talk);
    useMarkShown(entries);
    return (entry: ChatEntry) => setEntries((before) => [...before, entry]);
  });
  await vi.waitFor(() => expect(reported()).toEqual([['first']]));

  // The member's own message is never reported itself. It only changes the entries, and that is
  // enough to retry `first`, whose report was rejected.
  chat.now(said('thanks'));
  await vi.waitFor(() => expect(reported()).toEqual([['first'], ['first']]));

  // Never settles, so the report of `second` is still on its way when `third` arrives. The next
  // call must then hold `third` alone.
  const onItsWay = new Promise<object>(() => {});
  report.mockReturnValueOnce(onItsWay);
  chat.now(pending('second'));
  await vi.waitFor(() => expect(reported().slice(2)).toEqual([['second']]));
  chat.now(pending('third'));
  await vi.waitFor(() => expect(reported().slice(3)).toEqual([['third']]));

  report.mockRejectedValueOnce(new Error('Сбой'));
  chat.now(pending('fourth'));
  await vi.waitFor(() => expect(reported().slice(4)).toEqual([['fourth']]));
  // Brings no new entry to the hook. The finished fetch under the history key is what triggers the
  // retry of `fourth`.
  await client.fetchQuery({ queryKey: [CHAT_HISTORY_KEY], queryFn: () => 'the same' });
  await vi.waitFor(() => expect(reported().slice(5)).toEqual([['fourth']]));
});
