import type { ChatEntry, ChatUserEntry } from '@/contracts/chat/entries';
import { MS_PER_MINUTE } from '@/contracts/rules/zonedTime';
import { needsMember, type OutboxItem } from '@/data/offline/outbox';
import { saidIn } from './saidIn';

export type Handover = {
  /** Null until the history has been loaded. */
  entries: readonly ChatEntry[] | null;
  /** The messages that are being sent, in the order in which they were written. */
  items: readonly OutboxItem[];
  /** Stored entries that have replaced such a message: the entry's id → the message's key. */
  heirs: ReadonlyMap<string, string>;
};

/**
 * Finds the stored entry for each message that is being sent. The history doesn't contain our keys,
 * and often arrives before the answer with the id, or instead of it. Then a new entry with the same
 * text is taken for the message. A wrong match only hides a bubble for a moment.
 */
export function handOver(
  before: Handover,
  entries: Handover['entries'],
  items: Handover['items'],
): Handover {
  // The outbox removes a message in the same render in which the history brings it.
  const known = [...before.items.filter((old) => !items.some(isSameAs(old))), ...items];
  const heirs = new Map(before.heirs);
  const hasHeir = ({ externalId }: OutboxItem) => [...heirs.values()].includes(externalId);

  for (const item of known) {
    const { serverMessageId: id, externalId } = item;
    if (!id && !needsMember(item)) continue;
    // The service's id wins over a guess, and no guess hides a message that needs the member.
    for (const [guess, key] of heirs) if (key === externalId) heirs.delete(guess);
    if (id && entries?.some((entry) => entry.id === id)) heirs.set(id, externalId);
  }

  for (const entry of newSince(before.entries, entries)) {
    if (entry.kind !== 'user' || heirs.has(entry.id)) continue;
    const isNew = (one: OutboxItem) => before.entries !== null || isLater(entry, one);
    const item = known.find((one) => mayBe(one, entry) && isNew(one) && !hasHeir(one));
    if (item) heirs.set(entry.id, item.externalId);
  }

  const isSame =
    heirs.size === before.heirs.size &&
    [...heirs].every(([id, key]) => before.heirs.get(id) === key);
  return { entries, items, heirs: isSame ? before.heirs : heirs };
}

/** The messages that still need a bubble of their own. */
export function unstored({ items, heirs }: Handover): OutboxItem[] {
  const stored = new Set(heirs.values());
  return items.filter(({ externalId }) => !stored.has(externalId));
}

const isSameAs = (one: OutboxItem) => (other: OutboxItem) => one.externalId === other.externalId;

/** The entries added at the end. Older pages are added at the start. */
function newSince(before: Handover['entries'], entries: Handover['entries']) {
  if (!entries || before === entries) return [];
  if (!before) return entries;
  const newest = before.at(-1)?.id;
  return entries.slice(entries.findLastIndex(({ id }) => id === newest) + 1);
}

/** Most entries of a first fetch are older than the message. The phone's clock may be fast. */
const isLater = ({ createdAt }: ChatUserEntry, item: OutboxItem) =>
  Date.parse(createdAt) > item.createdAt - MS_PER_MINUTE;

function mayBe(item: OutboxItem, entry: ChatUserEntry) {
  const { inputType, text, durationSec } = saidIn(item);
  if (item.serverMessageId || needsMember(item) || inputType !== entry.inputType) return false;
  // For a recording or a photo, the service adds the text that it has recognised.
  return inputType === 'text' ? text === entry.text : durationSec === entry.durationSec;
}
