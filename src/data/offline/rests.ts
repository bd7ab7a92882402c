import type { OutboxItem } from './outboxFile';

const FIRST_MS = 15_000;
const LONGEST_MS = 15 * 60_000;

type Rest = {
  until: number;
  length: number;
  /** How long it would be if the service hadn't asked for more. */
  ownLength: number;
};

/** What waits since its last try has failed. Forgotten with the app: the next start tries at once. */
const rests = new Map<string, Rest>();

/** Each failure of a message makes its rest longer, and the service may ask for more. */
export function beginRest(externalId: string, now: number, retryAfterSec: number | null) {
  const before = rests.get(externalId)?.ownLength;
  const ownLength = before ? Math.min(2 * before, LONGEST_MS) : FIRST_MS;
  const length = Math.max(ownLength, (retryAfterSec ?? 0) * 1000);
  rests.set(externalId, { until: now + length, length, ownLength });
}

/** The connection is back, which may have been all that was wrong. */
export function endOwnRests() {
  for (const [id, { length, ownLength }] of rests) if (length === ownLength) rests.delete(id);
}

export const forgetRests = () => rests.clear();

/**
 * After a first stumble those behind it wait, too: «Нет, в 11» must not come before «Стоматолог в
 * 10». What has to rest for longer lets them pass.
 */
export function isStuck({ externalId }: Pick<OutboxItem, 'externalId'>, now: number): boolean {
  const rest = rests.get(externalId);
  return rest !== undefined && rest.length > FIRST_MS && rest.until > now;
}

/** The message whose turn it is, or in how many milliseconds there will be one. Null: none waits. */
export function nextInLine(items: readonly OutboxItem[], now: number): OutboxItem | number | null {
  const waiting = items.filter(({ state }) => state === 'waiting');
  if (waiting.length === 0) return null;
  const left = ({ externalId }: OutboxItem) => (rests.get(externalId)?.until ?? now) - now;
  const first = waiting.find((item) => !isStuck(item, now));
  if (first && left(first) <= 0) return first;
  return Math.min(...waiting.map(left).filter((ms) => ms > 0));
}
