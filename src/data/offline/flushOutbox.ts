import { ApiError, isDuplicateError, isUnauthorizedError, mayPass } from '../api/errors';
import {
  type OutboxItem,
  outboxItems,
  outboxOwner,
  rereadOutbox,
  updateOutboxItem,
} from './outbox';
import { delayRetry, isStuck, nextInLine } from './retryDelays';

/** "later": a message has failed, and the rest wait for its retry. */
export type FlushResult = 'done' | 'later' | 'stopped';

type Flush = {
  memberId: string;
  send: (item: OutboxItem) => Promise<{ messageId: string }>;
  /** The date of a moment in the member's time zone. */
  dayOf: (at: number) => string;
  now: () => number;
};

// While a message is being sent directly, everything that the member writes after it has to wait.
const directSends = new Map<string, number>();
const waitingForDirectSend = new Set<() => void>();

const hasDirectSend = (memberId: string) => (directSends.get(memberId) ?? 0) > 0;

/** Whether a new message has to queue behind earlier ones. */
export const outboxBusy = (memberId: string) =>
  hasDirectSend(memberId) ||
  (outboxOwner() === memberId &&
    outboxItems().some(
      (item) =>
        item.state === 'sending' || (item.state === 'waiting' && !isStuck(item, Date.now())),
    ));

/** `send` settles when the message is sent, has failed or is in the outbox. */
export async function trackDirectSend<Result>(
  memberId: string,
  send: () => Promise<Result>,
): Promise<Result> {
  directSends.set(memberId, (directSends.get(memberId) ?? 0) + 1);
  try {
    return await send();
  } finally {
    directSends.set(memberId, (directSends.get(memberId) ?? 1) - 1);
    const waiting = [...waitingForDirectSend];
    waitingForDirectSend.clear();
    for (const goOn of waiting) goOn();
  }
}

const directSendSettled = () =>
  new Promise<void>((resolve) => {
    waitingForDirectSend.add(resolve);
  });

const running = new Map<string, Promise<FlushResult>>();

/** Sends the messages in the outbox one after another. */
export function flushOutbox(flush: Flush): Promise<FlushResult> {
  const current = running.get(flush.memberId);
  if (current) return current;
  const started = flushAll(flush).finally(() => running.delete(flush.memberId));
  running.set(flush.memberId, started);
  return started;
}

async function flushAll(flush: Flush): Promise<FlushResult> {
  while (outboxOwner() === flush.memberId) {
    if (hasDirectSend(flush.memberId)) {
      await directSendSettled();
      continue;
    }
    rereadOutbox();
    const next = nextInLine(outboxItems(), flush.now());
    if (next === null) return 'done';
    if (typeof next === 'number') return 'later';
    await flushStep(next, flush);
  }
  return 'stopped';
}

async function flushStep(item: OutboxItem, { send, dayOf, now }: Flush): Promise<void> {
  const { externalId } = item;
  if (!item.confirmed && dayOf(item.createdAt) !== dayOf(now())) {
    updateOutboxItem(externalId, { state: 'confirm' });
    return;
  }

  updateOutboxItem(externalId, { state: 'sending' });
  try {
    const { messageId } = await send(item);
    updateOutboxItem(externalId, { state: 'sent', serverMessageId: messageId });
  } catch (error) {
    if (isDuplicateError(error)) {
      updateOutboxItem(externalId, { state: 'sent' });
      return;
    }
    // If the session is really over, this function stops anyway. Otherwise the 401 was a mistake.
    if (mayPass(error) || isUnauthorizedError(error)) {
      delayRetry(externalId, now(), error.retryAfterSec);
      updateOutboxItem(externalId, { state: 'waiting' });
      return;
    }
    updateOutboxItem(externalId, { state: 'failed', error: failureText(error) });
  }
}

const failureText = (error: unknown) =>
  (error instanceof ApiError && error.message) || 'Не удалось отправить';
