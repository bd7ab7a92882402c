import { ApiError, isDuplicateError, isUnauthorizedError, mayPass } from '../api/errors';
import {
  type OutboxItem,
  outboxItems,
  outboxOwner,
  rereadOutbox,
  updateOutboxItem,
} from './outbox';

export type FlushResult = 'done' | 'offline' | 'stopped';

type Flush = {
  memberId: string;
  send: (item: OutboxItem) => Promise<{ messageId: string }>;
  /** The day of an instant where the member lives. */
  dayOf: (at: number) => string;
  now: () => number;
};

// A message on its way to the service holds back all that the same member writes after it.
const directSends = new Map<string, number>();
const waitingForDirectSend = new Set<() => void>();

const hasDirectSend = (memberId: string) => (directSends.get(memberId) ?? 0) > 0;

/** Whether a new message has to queue behind earlier ones. */
export const outboxBusy = (memberId: string) =>
  hasDirectSend(memberId) ||
  (outboxOwner() === memberId &&
    outboxItems().some(({ state }) => state === 'waiting' || state === 'sending'));

/** `send` ends when the message has arrived, or failed, or stands in the outbox. */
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

/** Sends what waits in the outbox, one message after the other. */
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
    const next = outboxItems().find(({ state }) => state === 'waiting');
    if (!next) return 'done';
    const end = await flushStep(next, flush);
    if (end) return end;
  }
  return 'stopped';
}

/** Null: go on with the next one. */
async function flushStep(
  item: OutboxItem,
  { send, dayOf, now }: Flush,
): Promise<FlushResult | null> {
  const { externalId } = item;
  if (!item.confirmed && dayOf(item.createdAt) !== dayOf(now())) {
    updateOutboxItem(externalId, { state: 'confirm' });
    return null;
  }

  updateOutboxItem(externalId, { state: 'sending' });
  try {
    const { messageId } = await send(item);
    updateOutboxItem(externalId, { state: 'sent', serverMessageId: messageId });
    return null;
  } catch (error) {
    if (isDuplicateError(error)) {
      updateOutboxItem(externalId, { state: 'sent' });
      return null;
    }
    // If the session is over, this ends with it. Otherwise the refusal was a slip on the way.
    if (mayPass(error) || isUnauthorizedError(error)) {
      updateOutboxItem(externalId, { state: 'waiting' });
      return 'offline';
    }
    updateOutboxItem(externalId, { state: 'failed', error: failureText(error) });
    return null;
  }
}

const failureText = (error: unknown) =>
  (error instanceof ApiError && error.message) || 'Не удалось отправить';
