import type { ChatSendMediaRequest } from '@/contracts/chat/requests';
import type { LocalFile } from '../platform/fileSystem';
import { tokenSlot } from '../platform/tokenSlot';
import { readOfflineJson, writeOfflineJson } from './files';

const FILE = 'chat-outbox.json';
const VERSION = 1;

/** "confirm": written on an earlier day, so «завтра» in it may no longer mean tomorrow. */
const STATES = ['waiting', 'sending', 'sent', 'failed', 'confirm'] as const;

/** A text, or a recording or a photo with what belongs to it. */
export type Message = {
  /** The service knows a repeated message by it. */
  externalId: string;
} & (
  | { kind: 'text'; text: string }
  | { kind: 'media'; payload: ChatSendMediaRequest; media: LocalFile }
);

export type OutboxItem = Message & {
  /** When the member sent it, in epoch milliseconds. */
  createdAt: number;
  state: (typeof STATES)[number];
  /** The member has agreed to send it although its day is over. */
  confirmed?: boolean;
  error?: string;
  serverMessageId?: string;
};

/** The file as this app last wrote or read it. In a browser, other tabs write it, too. */
let lastSeen = '';

export function writeOutbox(memberId: string, items: readonly OutboxItem[]): boolean {
  const file = { v: VERSION, memberId, items };
  // Whoever has signed in in another tab has their own messages there.
  const isWritten = !tokenSlot.isTakenOver() && writeOfflineJson(FILE, file);
  if (isWritten) lastSeen = JSON.stringify(file);
  return isWritten;
}

/** Null when there is a file that can't be read now. */
function readFile(): { v?: unknown; memberId?: unknown; items?: unknown } | null {
  try {
    return Object(readOfflineJson(FILE));
  } catch {
    return null;
  }
}

/** Whose messages lie on the disk, as far as can be told. */
export const outboxFileOwner = () => readFile()?.memberId;

/** What the member left unsent. Null when there is a file that can't be read now. */
export function readOutbox(memberId: string, file = readFile()): OutboxItem[] | null {
  if (!file) return null;
  lastSeen = JSON.stringify(file);
  const { v, memberId: owner, items } = file;
  if (v !== VERSION || owner !== memberId || !Array.isArray(items)) return [];
  // The app was closed in the middle of sending: whether it arrived, the service will tell.
  return items
    .filter(isReadable)
    .map((item) => (item.state === 'sending' ? { ...item, state: 'waiting' } : item));
}

/** The same, but null unless another tab has changed it. */
export function readChangedOutbox(memberId: string): OutboxItem[] | null {
  const file = readFile();
  return JSON.stringify(file) === lastSeen ? null : readOutbox(memberId, file);
}

const isReadable = (item: unknown): item is OutboxItem => {
  const { externalId, createdAt, state, kind, text, payload, media } = Object(item);
  const isDated = typeof createdAt === 'number' && !Number.isNaN(new Date(createdAt).getTime());
  if (typeof externalId !== 'string' || !isDated || !STATES.includes(state)) return false;
  return kind === 'text'
    ? typeof text === 'string'
    : kind === 'media' && Boolean(payload) && typeof media?.uri === 'string';
};
