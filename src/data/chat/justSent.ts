import { notifyManager, type QueryClient } from '@tanstack/react-query';
import { isDuplicateError } from '../api/errors';
import { CHAT_HISTORY_KEY } from '../cache/keys';
import type { Message, OutboxItem } from '../offline/outbox';
import { isQueuedResult } from '../offline/queuedResult';
import { createStore, useStore } from '../stores/createStore';

/** «отправляю» is shown only after this time. Most messages are sent sooner. */
const SLOW_MS = 700;

type JustSent = OutboxItem & { memberId: string };

/** Messages that were sent directly, without the outbox, and aren't in the history yet. */
export const justSent = createStore<readonly JustSent[]>([]);

export const useJustSent = () => useStore(justSent);

/** Shows a message from the tap until it is in the history or the outbox, or was refused. */
export async function showWhileSending<Result extends { messageId: string }>(
  client: QueryClient,
  memberId: string,
  message: Message,
  send: () => Promise<Result>,
): Promise<Result> {
  const item: JustSent = { ...message, memberId, createdAt: Date.now(), state: 'sent' };
  const others = () => justSent.get().filter(({ externalId }) => externalId !== item.externalId);
  const show = (change?: Partial<Pick<OutboxItem, 'state' | 'serverMessageId'>>) =>
    justSent.set([...others(), { ...item, ...change }]);
  const forget = () => justSent.set(others());
  const arrived = (serverMessageId?: string) => {
    show({ serverMessageId });
    afterNextFetch(client, memberId, forget);
  };

  show();
  const slow = setTimeout(() => show({ state: 'sending' }), SLOW_MS);
  try {
    const result = await send();
    if (isQueuedResult(result)) forget();
    else arrived(result.messageId);
    return result;
  } catch (error) {
    if (isDuplicateError(error)) arrived();
    else forget();
    throw error;
  } finally {
    clearTimeout(slow);
  }
}

function afterNextFetch(client: QueryClient, memberId: string, act: () => void) {
  const unsubscribe = client.getQueryCache().subscribe((event) => {
    const [kind, owner] = event.query.queryKey;
    if (kind !== CHAT_HISTORY_KEY || owner !== memberId) return;
    const isFetched =
      event.type === 'updated' &&
      event.action.type === 'success' &&
      !event.action.manual &&
      // Loading an older page doesn't update the newest one.
      !event.query.state.fetchMeta?.fetchMore;
    if (!isFetched && event.type !== 'removed') return;
    unsubscribe();
    // Batched with the screens' update to the new history. Any sooner, the bubble would flicker.
    notifyManager.schedule(act);
  });
}
