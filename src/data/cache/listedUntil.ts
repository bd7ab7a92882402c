import type { InfiniteData, QueryClient } from '@tanstack/react-query';
import type { ChatHistoryResponse } from '@/contracts/chat/requests';
import { createStore } from '../stores/createStore';
import { countAhead, refreshKinds } from './familyData';
import { CHAT_HISTORY_KEY, TASKS_KEY } from './keys';

/**
 * The cached task list has all tasks of the messages that were written until this moment, except
 * deleted ones. It is a time of the service: the phone's clock may be wrong.
 */
export const listedUntil = createStore(0);

/** Keeps `listedUntil` up to date, and refetches the list when a message has come. */
export function followTaskList(client: QueryClient) {
  let newest = 0;
  /** The newest message that was known when the list was last requested. */
  let requested = 0;

  client.getQueryCache().subscribe((event) => {
    if (event.type !== 'updated') return;
    const { action, query } = event;
    const [kind] = query.queryKey;

    if (kind === TASKS_KEY && action.type === 'fetch') {
      requested = Math.max(newest, listedUntil.get());
    }
    if (kind === TASKS_KEY && action.type === 'success' && !action.manual) {
      listedUntil.set(requested);
    }
    if (kind === CHAT_HISTORY_KEY && action.type === 'success') {
      newest = Math.max(newest, newestMessage(query.state.data));
      // A refetch would briefly undo an optimistic update. The change refetches when it is done.
      const isBehind = newest > requested && countAhead(client, TASKS_KEY) === 0;
      if (isBehind) void refreshKinds(client, [TASKS_KEY]);
    }
  });
}

/** The time of the latest message that Тамиро has sent by himself. */
const newestMessage = ({ pages }: InfiniteData<ChatHistoryResponse>) =>
  pages
    .flatMap(({ entries }) => entries)
    .filter((entry) => entry.kind === 'assistant' && entry.type === 'assistant_message')
    .reduce((latest, { createdAt }) => Math.max(latest, Date.parse(createdAt)), 0);
