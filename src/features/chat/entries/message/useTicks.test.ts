/*
 * Plays a whole chat exchange on a test phone to check how ticks on a digest survive failure.
 * Three lines are ticked in turn: one that is stored, one whose request is dropped, and one that
 * is ticked past the hook and comes in with the history. The component under test keeps the entry
 * in state, so `show` stands for a newly loaded history. Order matters, since each step starts
 * from the settled result of the one before.
 */
import { useState } from 'react';
import { openPhone } from '@/data/testing/openPhone';
import { type EntryOf, useEntryAction } from '../../turn';
import { useTicks } from './useTicks';

vi.mock('@/data/analytics/product');
vi.mock('@/data/session/SessionProvider');
vi.mock('@/ui/primitives/haptics', () => ({ haptics: {} }));
vi.mock('@/ui/screen/useInFront', () => ({ useInFront: () => ({ current: true }) }));
// Only its rules and hooks: the rest of it draws.
vi.mock('../../turn', async () => ({ ...(await import('../../turn/useEntryAction')) }));

type Digest = EntryOf<'assistant_message'>;

/**
 * The wildcard stands for the delivery id, which is known only once the digest has been asked for.
 */
const NEVER_ARRIVES = { path: '/chat/deliveries/*/action', connection: 'drop' };

function lineOf({ payload }: Digest, title: string) {
  const lines = payload.blocks.flatMap((block) => (block.type === 'section' ? block.lines : []));
  const line = lines.find(({ text }) => text.includes(title));
  // Narrows `eventId` for the caller, and fails with the title if the wording of the digest has
  // changed.
  if (!line?.eventId) throw new Error(`«${title}» can't be ticked`);
  return { ...line, eventId: line.eventId };
}

test('a tick that never arrived is told, though other ticks change the digest', async () => {
  const phone = await openPhone('2025-03-03T06:00:00.000Z');
  onTestFinished(phone.close);
  await phone.habits({ answerDelayMs: 0 });
  const { id } = await phone.talk.ask('Сводка');
  const load = async () =>
    (await phone.talk.history()).find((entry) => entry.id === id) as unknown as Digest;
  const digest = await load();
  const chat = phone.open(() => {
    const [entry, show] = useState(digest);
    const action = useEntryAction(entry);
    const { tick, isDone } = useTicks(entry, action.run);
    return {
      show,
      error: action.error,
      isBusy: action.pending,
      tick: (title: string) => tick(lineOf(entry, title).eventId, true),
      isTicked: (title: string) => isDone(lineOf(entry, title)),
    };
  });
  const until = (check: () => unknown) => vi.waitFor(check, 10_000);

  chat.now.tick('Оплатить кружок');
  await until(async () => expect(lineOf(await load(), 'Оплатить кружок').done).toBe(true));
  await until(() => expect(chat.now.isBusy).toBe(false));
  // Broken only now, with the first tick stored and the entry idle, so that the drop meets the
  // second tick.
  await phone.break(NEVER_ARRIVES);
  chat.now.tick('Сделать уроки');
  await until(() => expect(chat.now.error).toBeTruthy());

  // Ticked on her other phone, it shows only once the history has come.
  const { eventId } = lineOf(digest, 'Забрать заказ');
  await phone.talk.act(id, { action: 'check', eventId, done: true });
  chat.now.show(await load());
  await until(() => expect(chat.now.isTicked('Забрать заказ')).toBe(true));
  // The failed tick was removed by the hook's failure callback, so the line falls back to `done`
  // from the history.
  expect(chat.now.isTicked('Сделать уроки')).toBe(false);
  expect(chat.now.error).toBeTruthy();
});
