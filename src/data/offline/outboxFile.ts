import type { ChatSendMediaRequest } from '@/contracts/chat/requests';
import type { LocalFile } from '../platform/fileSystem';
import { tokenSlot } from '../platform/tokenSlot';
import { readOfflineJson, writeOfflineJson } from './files';

const FILE = 'chat-outbox.json';
const VERSION = 1;

/** "confirm": written on an earlier day, so «завтра» in it may no longer mean tomorrow. */
const STATES = ['waiting', 'sending', 'sent', 'failed', 'confirm'] as const;

/** A text, or a recording or photo with its payload. */
export type Message = {
  /** By this id the service recognises a message that is sent twice. */
  externalId: string;
} & (
  | { kind: 'text'; text: string }
  | { kind: 'media'; payload: ChatSendMediaRequest; media: LocalFile }
);

export type OutboxItem = Message & {
  /** When the member sent it, in epoch milliseconds. */
  createdAt: number;
  state: (typeof STATES)[number];
  /** The member has agreed to send it, although it was written on an earlier day. */
  confirmed?: boolean;
  error?: string;
  serverMessageId?: string;
};

/** The file as this tab last wrote or read it. In a browser, other tabs write it, too. */
let lastSeen = '';

export function writeOutbox(memberId: string, items: readonly OutboxItem[]): boolean {
  const file = { v: VERSION, memberId, items };
  // If another tab has signed somebody in, the file contains their messages.
  const isWritten = !tokenSlot.isTakenOver() && writeOfflineJson(FILE, file);
  if (isWritten) lastSeen = JSON.stringify(file);
  return isWritten;
}

/** Null if the file exists but can't be read now. */
function readFile(): { v?: unknown; memberId?: unknown; items?: unknown } | null {
  try {
    return Object(readOfflineJson(FILE));
  } catch {
    return null;
  }
}

/** The member whose messages are stored, if the file can be read. */
export const outboxFileOwner = () => readFile()?.memberId;

/** The member's unsent messages. Null if the file exists but can't be read now. */
export function readOutbox(memberId: string, file = readFile()): OutboxItem[] | null {
  if (!file) return null;
  lastSeen = JSON.stringify(file);
  const { v, memberId: owner, items } = file;
  if (v !== VERSION || owner !== memberId || !Array.isArray(items)) return [];
  // If the app was closed while sending, the message is sent again: the service detects duplicates.
  return items
    .filter(isReadable)
    .map((item) => (item.state === 'sending' ? { ...item, state: 'waiting' } : item));
}

/** The same, but null if no other tab has changed the file. */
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
