import type { ChatSendMediaRequest } from '@/contracts/chat/requests';
import { isTransportError } from '../api/errors';
import type { LocalFile } from '../platform/fileSystem';
import { createStore, useStore } from '../stores/createStore';
import { dropOutboxMedia, keepOutboxMedia, offlineStorageAvailable } from './files';
import {
  type Message,
  type OutboxItem,
  readChangedOutbox,
  readOutbox,
  writeOutbox,
} from './outboxFile';
import { forgetDelays } from './retryDelays';

export type { Message, OutboxItem };

type Outbox = { owner: string | null; items: readonly OutboxItem[] };

const EMPTY: Outbox = { owner: null, items: [] };
const outbox = createStore(EMPTY);
/** The stored outbox exists but couldn't be read: writing would destroy it. */
let isUnreadable = false;
/** Incremented when a session ends, so that nothing begun before is queued after. */
let generation = 0;
/**
 * Messages that are being sent directly or copied to the outbox. They aren't listed as queued, but
 * they are in the file: if the app is closed now, the next start sends them.
 */
const underWay = new Map<string, OutboxItem>();
/** The order in which messages were written since the app was started. Older ones come first. */
const turns = new Map<string, number>();
let lastTurn = 0;

export const useOutbox = () => useStore(outbox).items;
export const subscribeOutbox = outbox.subscribe;
export const outboxItems = () => outbox.get().items;
export const outboxOwner = () => outbox.get().owner;

/** The message stays in the outbox until the member decides. */
export const needsMember = ({ state }: OutboxItem) => state === 'failed' || state === 'confirm';

const has = (items: readonly OutboxItem[], id: string) =>
  items.some(({ externalId }) => externalId === id);

/** In the order of writing: «Нет, в 11» makes no sense before «Стоматолог в 10». */
function inTurn(items: readonly OutboxItem[]) {
  const turnOf = ({ externalId }: OutboxItem) => turns.get(externalId) ?? 0;
  return [...items].sort((a, b) => turnOf(a) - turnOf(b));
}

const show = (items: readonly OutboxItem[]) => outbox.set({ ...outbox.get(), items });

/** Called before every change: reads what another tab has queued, sent or deleted. */
export function rereadOutbox() {
  const owner = outboxOwner();
  const stored = owner === null || isUnreadable ? null : readChangedOutbox(owner);
  if (!stored) return;
  const items = stored.flatMap((item) => {
    const own = outboxItems().find(({ externalId }) => externalId === item.externalId);
    if (own) return own.state === 'sending' ? own : item;
    if (underWay.has(item.externalId)) return [];
    lastTurn += 1;
    turns.set(item.externalId, lastTurn);
    return item;
  });
  show(items);
}

function write(items: readonly OutboxItem[]): boolean {
  const owner = outboxOwner();
  if (owner === null || isUnreadable) return false;
  const unlisted = [...underWay.values()].filter(({ externalId }) => !has(items, externalId));
  return writeOutbox(owner, inTurn([...items, ...unlisted]));
}

/** Changes the list only after writing the file, so that it never shows what isn't stored. */
function keep(items: readonly OutboxItem[]): boolean {
  const isWritten = write(items);
  if (isWritten) show(items);
  return isWritten;
}

/** Shows a message's progress at once. If it can't be written, the message is sent again. */
export function updateOutboxItem(externalId: string, change: Partial<OutboxItem>) {
  rereadOutbox();
  if (!has(outboxItems(), externalId)) return;
  show(
    outboxItems().map((item) =>
      item.externalId === externalId ? ({ ...item, ...change } as OutboxItem) : item,
    ),
  );
  // Reads the list again, since a subscriber may have queued something during `show`.
  write(outboxItems());
}

/** Opens the member's outbox. Reads synchronously, so nothing can be queued in the meantime. */
export async function loadOutbox(memberId: string) {
  open(memberId);
}

function open(memberId: string) {
  if (outboxOwner() === memberId) return;
  const items = readOutbox(memberId);
  isUnreadable = items === null;
  outbox.set({ owner: memberId, items: items ?? [] });
}

/** Clears the outbox in memory when the session ends. The caller deletes the file. */
export function clearOutbox() {
  generation += 1;
  isUnreadable = false;
  underWay.clear();
  turns.clear();
  forgetDelays();
  outbox.set(EMPTY);
}

/** Created when a message is written. If it has to be queued later, it keeps its place. */
export type Departure = { generation: number; at: number; turn: number };

export function departure(memberId: string): Departure {
  if (memberId && outboxOwner() === null) open(memberId);
  rereadOutbox();
  lastTurn += 1;
  return { generation, at: Date.now(), turn: lastTurn };
}

/** Another member may have signed in since: the message must not be sent under their name. */
export const isStillTheirs = (memberId: string, since: Departure) =>
  since.generation === generation && outboxOwner() === memberId;

function waiting(message: Message, { at, turn }: Departure): OutboxItem {
  turns.set(message.externalId, turn);
  return { ...message, createdAt: at, state: 'waiting' };
}

/** Stores a message while it is being sent. The returned function removes it afterwards. */
export function writeDown(memberId: string, message: Message, since: Departure): () => void {
  const { externalId } = message;
  if (isStillTheirs(memberId, since)) {
    underWay.set(externalId, waiting(message, since));
    write(outboxItems());
  }
  return () => {
    rereadOutbox();
    if (underWay.delete(externalId) && !has(outboxItems(), externalId)) write(outboxItems());
  };
}

/** Only messages without a response are queued. Any error response is shown to the member. */
export const canQueue = (memberId: string, error: unknown) =>
  offlineStorageAvailable && memberId !== '' && isTransportError(error);

/** Returns whether the message is in the outbox. */
export const queueText = (
  memberId: string,
  { externalId, text }: { externalId: string; text: string },
  since = departure(memberId),
): boolean => enqueue(memberId, { kind: 'text', externalId, text }, since);

/** The same for a recording or a photo, of which the outbox keeps its own copy. */
export async function queueMedia(
  memberId: string,
  { payload, media }: { payload: ChatSendMediaRequest; media: LocalFile },
  since = departure(memberId),
): Promise<boolean> {
  const { externalId } = payload;
  const uri = await keepOutboxMedia(media.uri, `${externalId}-${media.name}`);
  const copy = { ...media, uri };
  const isQueued = enqueue(memberId, { kind: 'media', externalId, payload, media: copy }, since);
  if (!isQueued) dropOutboxMedia(uri);
  return isQueued;
}

function enqueue(memberId: string, message: Message, since: Departure): boolean {
  if (!isStillTheirs(memberId, since)) return false;
  rereadOutbox();
  const items = outboxItems();
  return has(items, message.externalId) || keep(inTurn([...items, waiting(message, since)]));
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

/**
 * Removes sent messages that the chat shows by now. Messages that were sent before one of these are
 * removed, too: after a long time offline they may be on an older page that isn't loaded.
 */
export function pruneSent(shown: ReadonlySet<string>) {
  const items = outboxItems();
  const latest = items.findLastIndex(({ serverMessageId = '' }) => shown.has(serverMessageId));
  const upToIt = items.slice(0, latest + 1);
  removeWhere(({ externalId, state }) => state === 'sent' && has(upToIt, externalId));
}

/**
 * A message that the service already had (409) has no `serverMessageId`. It is removed after the
 * next refetch of the chat, which must contain it.
 */
export function pruneSentWithoutId() {
  removeWhere(({ state, serverMessageId }) => state === 'sent' && serverMessageId === undefined);
}

function removeWhere(isGone: (item: OutboxItem) => boolean) {
  if (outboxItems().some(isGone)) rereadOutbox();
  const gone = outboxItems().filter(isGone);
  if (gone.length === 0 || !keep(outboxItems().filter((item) => !isGone(item)))) return;
  for (const item of gone) if (item.kind === 'media') dropOutboxMedia(item.media.uri);
}
