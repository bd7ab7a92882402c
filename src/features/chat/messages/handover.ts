import type { ChatEntry, ChatUserEntry } from '@/contracts/chat/entries';
import { MS_PER_MINUTE } from '@/contracts/rules/zonedTime';
import { needsMember, type OutboxItem } from '@/data/offline/outbox';
import { saidIn } from './saidIn';

export type Handover = {
  /** Null until the history has been loaded. */
  entries: readonly ChatEntry[] | null;
  /** The messages on their way, in the order they were written. */
  items: readonly OutboxItem[];
  /** Stored entries that took the place of one of those: the entry's id → the message's key. */
  heirs: ReadonlyMap<string, string>;
};

/**
 * Finds the stored entry of each message on its way. The history doesn't carry our keys, and often
 * comes before the answer that names the id, or instead of it: then a new entry with the same
 * words is the one. A wrong guess hides a bubble for a moment; the message is sent all the same.
 */
export function handOver(
  before: Handover,
  entries: Handover['entries'],
  items: Handover['items'],
): Handover {
  // The outbox lets go of a message in the very step in which the history brings it.
  const known = [...before.items.filter((old) => !items.some(isSameAs(old))), ...items];
  const heirs = new Map(before.heirs);
  const hasHeir = ({ externalId }: OutboxItem) => [...heirs.values()].includes(externalId);

  for (const item of known) {
    const { serverMessageId: id, externalId } = item;
    if (!id && !needsMember(item)) continue;
    // The service's word holds against a guess, and what needs the member is never hidden by one.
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

/** What still needs a bubble of its own. */
export function unstored({ items, heirs }: Handover): OutboxItem[] {
  const stored = new Set(heirs.values());
  return items.filter(({ externalId }) => !stored.has(externalId));
}

const isSameAs = (one: OutboxItem) => (other: OutboxItem) => one.externalId === other.externalId;

/** What has come at the foot: older pages come at the top. */
function newSince(before: Handover['entries'], entries: Handover['entries']) {
  if (!entries || before === entries) return [];
  if (!before) return entries;
  const newest = before.at(-1)?.id;
  return entries.slice(entries.findLastIndex(({ id }) => id === newest) + 1);
}

/** Most of a first load was said before the message was written. The phone's clock may be ahead. */
const isLater = ({ createdAt }: ChatUserEntry, item: OutboxItem) =>
  Date.parse(createdAt) > item.createdAt - MS_PER_MINUTE;

function mayBe(item: OutboxItem, entry: ChatUserEntry) {
  const { inputType, text, durationSec } = saidIn(item);
  if (item.serverMessageId || needsMember(item) || inputType !== entry.inputType) return false;
  // Beside a recording or a photo the service writes what it has heard or read.
  return inputType === 'text' ? text === entry.text : durationSec === entry.durationSec;
}
