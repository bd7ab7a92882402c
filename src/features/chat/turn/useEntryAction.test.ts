/*
 * Runs `useEntryAction` on a simulated phone to check that a refusal doesn't use up an undo.
 */
import type { ChatDeliveryActionRequest } from '@/contracts/chat/deliveryActions';
import { openPhone } from '@/data/testing/openPhone';
import { useEntryAction } from './useEntryAction';

vi.mock('@/data/analytics/product');
vi.mock('@/data/session/SessionProvider');
vi.mock('@/ui/primitives/haptics', () => ({ haptics: {} }));
vi.mock('@/ui/screen/useInFront', () => ({ useInFront: () => ({ current: true }) }));

const UNDO: ChatDeliveryActionRequest = { action: 'edit_undo' };

test('an undo that was refused works once the conflicting purchase is gone', async () => {
  const phone = await openPhone('2025-03-03T06:00:00.000Z');
  // Registered right after opening, so that the phone is closed even if an expectation fails.
  onTestFinished(phone.close);
  await phone.habits({ answerDelayMs: 0 });
  const removed = await phone.talk.ask('Убери яйца из покупок');
  const bought = await phone.talk.ask('Купить яйца');

  const chat = phone.open(() => useEntryAction(removed));
  // Waits first, because `run` returns null during another request and would drop the callback,
  // leaving the promise open. `chat.now` is read on each poll, since `pending` changes between
  // renders.
  const resultOf = async (request: ChatDeliveryActionRequest) => {
    const { promise, resolve } = Promise.withResolvers<string>();
    await vi.waitFor(() => expect(chat.now.pending).toBe(false));
    chat.now.run(request, ({ result }) => resolve(result));
    return promise;
  };
  expect(await resultOf(UNDO)).toBe('expired');
  await phone.talk.act(bought.id, { action: 'undo' });
  expect(await resultOf(UNDO)).toBe('undone');
});
