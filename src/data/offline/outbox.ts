import type { ChatSendMediaRequest } from '@/contracts';
import { isTransportError } from '../api/errors';
import type { LocalFile } from '../platform/fileSystem';
import { createStore, useStore } from '../stores/createStore';
import {
  dropOutboxMedia,
  keepOutboxMedia,
  offlineStorageAvailable,
  readOfflineJson,
  writeOfflineJson,
} from './files';

const FILE = 'chat-outbox.json';
const VERSION = 1;

/** "confirm": written on an earlier day, so «завтра» in it may no longer mean tomorrow. */
type State = 'waiting' | 'sending' | 'sent' | 'failed' | 'confirm';

export type OutboxItem = {
  /** The service knows a repeated message by it. */
  externalId: string;
  /** When the member sent it, in epoch milliseconds. */
  createdAt: number;
  state: State;
  /** The member has agreed to send it although its day is over. */
  confirmed?: boolean;
  error?: string;
  serverMessageId?: string;
} & (
  | { kind: 'text'; text: string }
  | { kind: 'media'; payload: ChatSendMediaRequest; media: LocalFile }
);

type Outbox = { owner: string | null; items: readonly OutboxItem[] };

const EMPTY: Outbox = { owner: null, items: [] };
const outbox = createStore(EMPTY);
/** Something is on disk that couldn't be read: writing would destroy it. */
let isUnreadable = false;
/** Grows whenever a session ends: what began before must not come back after. */
let generation = 0;

export const useOutbox = () => useStore(outbox).items;
export const subscribeOutbox = outbox.subscribe;
export const outboxItems = () => outbox.get().items;
export const outboxOwner = () => outbox.get().owner;
export const outboxHasWaiting = () => outboxItems().some(({ state }) => state === 'waiting');

const show = (items: readonly OutboxItem[]) => outbox.set({ ...outbox.get(), items });

function write(items: readonly OutboxItem[]): boolean {
  const { owner } = outbox.get();
  if (owner === null || isUnreadable) return false;
  return writeOfflineJson(FILE, { v: VERSION, memberId: owner, items });
}

/** A message counts as kept, or as gone, only once the disk agrees. */
function keep(items: readonly OutboxItem[]): boolean {
  const isWritten = write(items);
  if (isWritten) show(items);
  return isWritten;
}

/** The progress of a delivery shows at once; if it isn't written, the message is sent again. */
export function updateOutboxItem(externalId: string, change: Partial<OutboxItem>) {
  const items = outboxItems();
  if (!items.some((item) => item.externalId === externalId)) return;
  show(
    items.map((item) =>
      item.externalId === externalId ? ({ ...item, ...change } as OutboxItem) : item,
    ),
  );
  // Whoever heard of it may have queued something since.
  write(outboxItems());
}

/** Opens the member's outbox. Reading takes no pause, so nothing can be queued halfway through. */
export async function loadOutbox(memberId: string) {
  open(memberId);
}

function open(memberId: string) {
  if (outboxOwner() === memberId) return;
  isUnreadable = false;
  outbox.set({ owner: memberId, items: readItems(memberId) });
}

function readItems(memberId: string): OutboxItem[] {
  let file: unknown;
  try {
    file = readOfflineJson(FILE);
  } catch {
    isUnreadable = true;
    return [];
  }
  const { v, memberId: owner, items } = Object(file);
  if (v !== VERSION || owner !== memberId || !Array.isArray(items)) return [];
  // The app was closed in the middle of a delivery: whether it arrived, the service will tell.
  return items
    .filter(isReadable)
    .map((item) => (item.state === 'sending' ? { ...item, state: 'waiting' } : item));
}

const isReadable = (item: unknown): item is OutboxItem => {
  const { externalId, kind, text, payload, media } = Object(item);
  if (typeof externalId !== 'string') return false;
  return kind === 'text'
    ? typeof text === 'string'
    : kind === 'media' && Boolean(payload) && typeof media?.uri === 'string';
};

/** Everything goes with the session. The file is wiped by whoever ends it. */
export function clearOutbox() {
  generation += 1;
  isUnreadable = false;
  outbox.set(EMPTY);
}

/**
 * Taken when a message sets out. If it must queue after all, it goes ahead of the messages
 * written since: «нет, в 11» makes no sense before «Стоматолог в 10».
 */
export type Departure = { generation: number; at: number; ahead: ReadonlySet<string> };

export function departure(memberId: string): Departure {
  if (outboxOwner() === null) open(memberId);
  const ahead = new Set(outboxItems().map(({ externalId }) => externalId));
  return { generation, at: Date.now(), ahead };
}

/** Without an answer a message may wait; any answer belongs to the member. */
export const canQueue = (memberId: string, error: unknown) =>
  offlineStorageAvailable && memberId !== '' && isTransportError(error);

/** Whether the message is safe in the outbox. */
export const queueText = (
  memberId: string,
  { externalId, text }: { externalId: string; text: string },
  since = departure(memberId),
): boolean =>
  enqueue(memberId, since, {
    kind: 'text',
    externalId,
    text,
    createdAt: since.at,
    state: 'waiting',
  });

/** The same for a recording or a photo, of which the outbox keeps its own copy. */
export async function queueMedia(
  memberId: string,
  { payload, media }: { payload: ChatSendMediaRequest; media: LocalFile },
  since = departure(memberId),
): Promise<boolean> {
  const { externalId } = payload;
  const uri = await keepOutboxMedia(media.uri, `${externalId}-${media.name}`);
  const isQueued = enqueue(memberId, since, {
    kind: 'media',
    externalId,
    payload,
    media: { ...media, uri },
    createdAt: since.at,
    state: 'waiting',
  });
  if (!isQueued) dropOutboxMedia(uri);
  return isQueued;
}

function enqueue(memberId: string, since: Departure, item: OutboxItem): boolean {
  // Another member signed in since: the message must not be sent under their name.
  if (since.generation !== generation || outboxOwner() !== memberId) return false;
  const items = outboxItems();
  if (items.some(({ externalId }) => externalId === item.externalId)) return true;
  const later = items.findIndex(({ externalId }) => !since.ahead.has(externalId));
  const place = later < 0 ? items.length : later;
  return keep([...items.slice(0, place), item, ...items.slice(place)]);
}

/** «Отправить» and «Повторить» */
export function retryOutboxItem({ externalId, state, confirmed }: OutboxItem) {
  updateOutboxItem(externalId, {
    state: 'waiting',
    error: undefined,
    confirmed: confirmed || state === 'confirm' || undefined,
  });
}

/** «Удалить» */
export function removeOutboxItem({ externalId }: OutboxItem) {
  removeWhere((item) => item.externalId === externalId && item.state !== 'sending');
}

/** Lets go of the delivered messages that the chat shows by now. */
export function pruneSent(shown: ReadonlySet<string>) {
  removeWhere(
    ({ state, serverMessageId }) =>
      state === 'sent' && serverMessageId !== undefined && shown.has(serverMessageId),
  );
}

/**
 * A message that the service already had comes back without its id there. Once the chat has been
 * fetched anew after the delivery, it is among the others.
 */
export function pruneSentWithoutId() {
  removeWhere(({ state, serverMessageId }) => state === 'sent' && serverMessageId === undefined);
}

function removeWhere(isGone: (item: OutboxItem) => boolean) {
  const gone = outboxItems().filter(isGone);
  if (gone.length === 0 || !keep(outboxItems().filter((item) => !isGone(item)))) return;
  for (const item of gone) if (item.kind === 'media') dropOutboxMedia(item.media.uri);
}
