/*
 * Checks optimistic ticks against a test phone, in a chat that gets a new history only when a test
 * calls `show`. Each test thus decides whether the hook sees an older or newer version before,
 * during or after sending. The cases cover a lost request, a stale history, and a chat closed
 * while its tick is on the way.
 */
import { useState } from 'react';
import { openPhone } from '@/data/testing/openPhone';
import { type EntryOf, useEntryAction } from '../../turn';
import { useMessageTicks } from './useMessageTicks';

vi.mock('@/data/analytics/product');
vi.mock('@/data/session/SessionProvider');
vi.mock('@/ui/primitives/haptics', () => ({ haptics: {} }));
vi.mock('@/ui/screen/useInFront', () => ({ useInFront: () => ({ current: true }) }));
// Only its hooks and rules: the components need React Native.
vi.mock('../../turn', async () => ({ ...(await import('../../turn/useEntryAction')) }));

type Digest = EntryOf<'assistant_message'>;

/**
 * The last test adds a delay to this, so that the failure comes after the chat was reopened.
 */
const NEVER_ARRIVES = { path: '/chat/deliveries/*/action', connection: 'drop' };

/**
 * Finds a line by part of its text in any section. It throws if there is none or it has no record,
 * so a wrong title fails by name, and the result has a non-null `eventId`.
 */
function lineOf({ payload }: Digest, title: string) {
  const lines = payload.blocks.flatMap((block) => (block.type === 'section' ? block.lines : []));
  const line = lines.find(({ text }) => text.includes(title));
  if (!line?.eventId) throw new Error(`«${title}» can't be ticked`);
  return { ...line, eventId: line.eventId };
}

/** Анна's digest on her phone. The history is updated only by `show`. */
async function openDigest() {
  const phone = await openPhone('2025-03-03T06:00:00.000Z');
  onTestFinished(phone.close);
  await phone.habits({ answerDelayMs: 0 });
  const { id } = await phone.talk.ask('Сводка');
  // Reads the message as the service has it, without showing it in the chat.
  const load = async () =>
    (await phone.talk.history()).find((entry) => entry.id === id) as unknown as Digest;
  const digest = await load();
  // Each chat starts with the first digest, even when opened later. A tick seen in a reopened chat
  // therefore can't come from its history.
  const openChat = () =>
    phone.open(() => {
      const [entry, show] = useState(digest);
      const action = useEntryAction(entry);
      const { tick, isDone } = useMessageTicks(entry, action.run);
      return {
        show,
        error: action.error,
        isBusy: action.pending,
        tick: (title: string) => tick(lineOf(entry, title), true),
        isTicked: (title: string) => isDone(lineOf(entry, title)),
      };
    });
  const chat = openChat();
  // Waits for the service to have the tick and for the request to end. The chat still holds the
  // old digest, so the tick goes on overriding it.
  const tickAndWait = async (title: string) => {
    chat.now.tick(title);
    await until(async () => expect(lineOf(await load(), title).done).toBe(true));
    await until(() => expect(chat.now.isBusy).toBe(false));
  };
  return { phone, id, digest, load, chat, openChat, tickAndWait };
}

const until = (check: () => unknown) => vi.waitFor(check, 10_000);

test('the error of a lost tick stays when other ticks update the digest', async () => {
  const { phone, id, digest, load, chat, tickAndWait } = await openDigest();
  await tickAndWait('Оплатить кружок');
  await phone.break(NEVER_ARRIVES);
  chat.now.tick('Сделать уроки');
  await until(() => expect(chat.now.error).toBeTruthy());

  // A tick from Анна's other phone appears only with the next fetch of the history.
  const { eventId } = lineOf(digest, 'Забрать заказ');
  await phone.talk.act(id, { action: 'check', eventId, done: true });
  chat.now.show(await load());
  await until(() => expect(chat.now.isTicked('Забрать заказ')).toBe(true));
  // The lost tick was reverted when it failed, and a new version must neither bring it back nor
  // clear its error.
  expect(chat.now.isTicked('Сделать уроки')).toBe(false);
  expect(chat.now.error).toBeTruthy();
});

test('a pending tick is not reverted by a stale history', async () => {
  const { phone, id, digest, load, chat, tickAndWait } = await openDigest();
  await tickAndWait('Оплатить кружок');
  // Contains the first tick but not the second, which makes it stale below.
  const historyOfTheFirst = await load();
  // Keeps the second tick on its way while the stale version is shown.
  await phone.break({ path: '/chat/deliveries/*/action', delayMs: 200 });
  chat.now.tick('Сделать уроки');
  // Another version arrives during sending, when `over` is still null, so it must not remove the
  // tick.
  chat.now.show(historyOfTheFirst);
  await until(() => expect(chat.now.isTicked('Сделать уроки')).toBe(true));
  await until(() => expect(chat.now.isBusy).toBe(false));
  // After sending, `over` is the stale version that is still shown, so the tick goes on covering
  // it.
  expect(chat.now.isTicked('Сделать уроки')).toBe(true);

  // Once a fetch contains the tick, the history counts again.
  chat.now.show(await load());
  const { eventId } = lineOf(digest, 'Сделать уроки');
  await phone.talk.act(id, { action: 'check', eventId, done: false });
  // The service says unticked again. The box follows only because the previous `show` removed the
  // override.
  chat.now.show(await load());
  await until(() => expect(chat.now.isTicked('Сделать уроки')).toBe(false));
});

test('a reopened chat still shows a pending tick, until the history includes it', async () => {
  const { phone, id, digest, load, chat, openChat } = await openDigest();
  await phone.break({ path: '/chat/deliveries/*/action', delayMs: 200 });
  chat.now.tick('Сделать уроки');
  // Closes the chat while the request is delayed, so the tick must outlive the component that sent
  // it.
  chat.leave();
  const again = openChat();
  await until(async () => expect(lineOf(await load(), 'Сделать уроки').done).toBe(true));
  // This chat still has the digest from before the tick, so the tick comes from the stored draft.
  expect(again.now.isTicked('Сделать уроки')).toBe(true);

  // The first version with the tick ends the override. Without this step, the later untick would
  // not be a separate change.
  again.now.show(await load());
  const { eventId } = lineOf(digest, 'Сделать уроки');
  await phone.talk.act(id, { action: 'check', eventId, done: false });
  again.now.show(await load());
  await until(() => expect(again.now.isTicked('Сделать уроки')).toBe(false));
});

test('a tick that fails after the chat was closed is reverted in the reopened chat', async () => {
  const { phone, chat, openChat } = await openDigest();
  await phone.break({ ...NEVER_ARRIVES, delayMs: 200 });
  chat.now.tick('Сделать уроки');
  chat.leave();
  const again = openChat();
  // Checked before the delayed failure, to show that the tick was there to be reverted.
  expect(again.now.isTicked('Сделать уроки')).toBe(true);
  // The closed chat's callback does the revert, which reaches this chat through the draft they
  // share.
  await until(() => expect(again.now.isTicked('Сделать уроки')).toBe(false));
});
