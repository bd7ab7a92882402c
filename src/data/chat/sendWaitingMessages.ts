import type { InfiniteData, QueryClient } from '@tanstack/react-query';
import type { ChatHistoryResponse } from '@/contracts/chat/requests';
import { knownTimezone } from '@/contracts/rules/timezone';
import { getZonedParts } from '@/contracts/rules/zonedTime';
import { requireToken } from '../api/tokenStore';
import { chatHistoryKey } from '../cache/kinds';
import {
  connectivity,
  noteRequestFailed,
  noteServerReached,
  onReconnect,
} from '../offline/connectivity';
import { type FlushResult, flushOutbox } from '../offline/flushOutbox';
import {
  loadOutbox,
  type OutboxItem,
  outboxItems,
  outboxOwner,
  pruneSent,
  pruneSentWithoutId,
  rereadOutbox,
  subscribeOutbox,
} from '../offline/outbox';
import { endOwnDelays, nextInLine } from '../offline/retryDelays';
import { noteUnauthorized } from '../session/unauthorized';
import { flattenChatPages } from './pages';
import { sendOutboxItem } from './post';

type Options = { client: QueryClient; memberId: string; timezone: string };

/** Sends queued messages whenever the service can be reached. Returns a function that stops it. */
export function sendWaitingMessages({ client, memberId, timezone }: Options): () => void {
  const queryKey = chatHistoryKey(memberId);
  let isStopped = false;
  let isRunning = false;
  let endOfRest: ReturnType<typeof setTimeout> | undefined;

  const tryToSend = async () => {
    // Offline, `onReconnect` calls this function again.
    if (isStopped || isRunning || connectivity().reach === 'offline') return;
    clearTimeout(endOfRest);
    const next = nextInLine(outboxItems(), Date.now());
    if (next === null) return;
    if (typeof next === 'number') {
      endOfRest = setTimeout(tryToSend, next);
      return;
    }
    isRunning = true;
    const result = await flush().catch((): FlushResult => 'stopped');
    isRunning = false;
    // During the refetch, messages may have been queued, or the service may have come back.
    if (result !== 'stopped') void tryToSend();
  };

  async function flush() {
    const result = await flushOutbox({
      memberId,
      send,
      dayOf: (at) => dayIn(at, timezone),
      now: Date.now,
    });
    if (outboxOwner() === memberId) await letGoOfSent();
    return result;
  }

  async function send(item: OutboxItem) {
    const token = await requireToken();
    if (outboxOwner() !== memberId) throw new Error('участник сменился');
    try {
      const answer = await sendOutboxItem(item, token);
      noteServerReached();
      return answer;
    } catch (error) {
      noteRequestFailed(error);
      noteUnauthorized(error);
      throw error;
    }
  }

  async function letGoOfSent() {
    const before = client.getQueryState(queryKey)?.dataUpdatedAt ?? 0;
    await client.invalidateQueries({ queryKey });
    const history = client.getQueryState(queryKey);
    if (!history || history.error || history.dataUpdatedAt <= before) return;
    pruneShown();
    pruneSentWithoutId();
  }

  const pruneShown = () => {
    const history = client.getQueryData<InfiniteData<ChatHistoryResponse>>(queryKey);
    const own = flattenChatPages(history?.pages ?? []).filter(({ kind }) => kind === 'user');
    pruneSent(new Set(own.map(({ id }) => id)));
  };

  const subscriptions = [
    subscribeOutbox(() => void tryToSend()),
    onReconnect(() => {
      endOwnDelays();
      void client.invalidateQueries();
      // In a browser, a tab that was closed may have left messages in the outbox.
      rereadOutbox();
      void tryToSend();
    }),
    client.getQueryCache().subscribe(({ type, query, ...event }) => {
      const isNews = 'action' in event && event.action.type === 'success';
      const [kind, owner] = query.queryKey;
      if (type !== 'updated' || !isNews || kind !== queryKey[0] || owner !== memberId) return;
      pruneShown();
      // The chat was closed when they were sent. Now it is refetched and contains them.
      if (!isRunning) pruneSentWithoutId();
    }),
  ];
  loadOutbox(memberId).then(tryToSend);

  return () => {
    isStopped = true;
    clearTimeout(endOfRest);
    for (const unsubscribe of subscriptions) unsubscribe();
  };
}

/** «2026-4-3»: the day in the member's time zone. A «завтра» in the message refers to it. */
function dayIn(at: number, timezone: string): string {
  const { year, month, day } = getZonedParts(at, knownTimezone(timezone));
  return `${year}-${month}-${day}`;
}
