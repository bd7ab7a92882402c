/*
 * Plays a series of fetches through `continueTalk` and collects what the hook passes to `say`. The
 * expected list grows only by answers that are new, recent and uncovered on arrival. Since `heard`
 * returns all calls so far, each check also proves that nothing was said in the steps before it.
 */
import { QueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import type { ChatEntry } from '@/contracts/chat/entries';
import { openScreen } from '@/data/testing/openScreen';
import { say } from '@/ui/spoken/say';
import { answered, said } from '../model/sampleEntries';
import { continueTalk, openTalk } from '../model/talk';
import { useAnswersHeard } from './useAnswersHeard';

vi.mock('@/ui/spoken/say', () => ({ say: vi.fn() }));
vi.mock('@/ui/spoken/readFrom', () => ({ readFrom: vi.fn() }));

const reply = (text: string, minutesAgo = 0, status = 'PENDING') =>
  answered(text, 'chat_reply', {
    payload: { text },
    status,
    createdAt: new Date(Date.now() - minutesAgo * 60_000).toISOString(),
  });

test('an answer is announced once, on arrival, and not while the chat is covered', async () => {
  let history = [reply('Давно')];
  const chat = openScreen(new QueryClient(), () => {
    const [talk, setTalk] = useState(() => openTalk(history));
    const [isCovered, cover] = useState(false);
    useAnswersHeard(talk, isCovered, () => false);
    return { talk, setTalk, cover };
  });
  // Waits until the new entries are rendered. Two fetches in a row could otherwise merge into one
  // render, and their answers into one announcement.
  const fetch = async (entries: ChatEntry[]) => {
    history = entries;
    chat.now.setTalk((before) => continueTalk(before, entries));
    await vi.waitFor(() => expect(chat.now.talk.entries).toEqual(entries));
  };
  const heard = () => vi.mocked(say).mock.calls.flat();

  // Thirty minutes is past the five that count as news, so this answer stays silent.
  await fetch([...history, reply('Пока чат был закрыт', 30), said('question')]);
  // Two answers at once are joined and said immediately. A single one after the member's own
  // message might wait for its buttons instead.
  await fetch([...history, reply('Да'), reply('Нет')]);
  await vi.waitFor(() => expect(heard()).toEqual(['Да. Нет.']));

  // Only the status of `Нет` changes. Its id has been told already, so it isn't repeated.
  await fetch([...history.slice(0, -1), reply('Нет', 0, 'DONE')]);
  chat.now.cover(true);
  // An answer counts as told even when it arrives under cover, which is why it isn't caught up on
  // with `Снова` below.
  await fetch([...history, reply('Под камерой')]);
  chat.now.cover(false);
  await fetch([...history, reply('Снова')]);
  await vi.waitFor(() => expect(heard()).toEqual(['Да. Нет.', 'Снова.']));
});
