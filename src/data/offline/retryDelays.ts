import type { OutboxItem } from './outboxFile';

const FIRST_MS = 15_000;
const LONGEST_MS = 15 * 60_000;

type Delay = {
  until: number;
  length: number;
  /** The delay without the service's `retryAfterSec`. */
  ownLength: number;
};

/** Retry delays of failed messages. Not persisted: after a restart they are retried at once. */
const delays = new Map<string, Delay>();

/** The delay doubles with each failure of a message. The service may ask for a longer one. */
export function delayRetry(externalId: string, now: number, retryAfterSec: number | null) {
  const before = delays.get(externalId)?.ownLength;
  const ownLength = before ? Math.min(2 * before, LONGEST_MS) : FIRST_MS;
  const length = Math.max(ownLength, (retryAfterSec ?? 0) * 1000);
  delays.set(externalId, { until: now + length, length, ownLength });
}

/** The connection is back: ends all delays except those that the service has asked for. */
export function endOwnDelays() {
  for (const [id, { length, ownLength }] of delays) if (length === ownLength) delays.delete(id);
}

export const forgetDelays = () => delays.clear();

/**
 * During its first, short delay a message holds back the later ones: «Нет, в 11» must not come
 * before «Стоматолог в 10». During longer delays they are sent before it.
 */
export function isStuck({ externalId }: Pick<OutboxItem, 'externalId'>, now: number): boolean {
  const delay = delays.get(externalId);
  return delay !== undefined && delay.length > FIRST_MS && delay.until > now;
}

/** The next message to send, or the milliseconds until there is one. Null if none is waiting. */
export function nextInLine(items: readonly OutboxItem[], now: number): OutboxItem | number | null {
  const waiting = items.filter(({ state }) => state === 'waiting');
  if (waiting.length === 0) return null;
  const left = ({ externalId }: OutboxItem) => (delays.get(externalId)?.until ?? now) - now;
  const first = waiting.find((item) => !isStuck(item, now));
  if (first && left(first) <= 0) return first;
  return Math.min(...waiting.map(left).filter((ms) => ms > 0));
}
