import type { EventSource } from '@/contracts/calendar';
import {
  type ChatAssistantEntry,
  type ChatUserEntry,
  chatEntrySchema,
} from '@/contracts/chat/entries';
import type { AssistantBlock, AssistantMessagePayload } from '@/contracts/chat/messages';
import { truncateUnits } from '@/contracts/chat/truncate';
import type { ChatRow, MemberRow, Memo } from '../store/rows';
import { newId } from '../store/secrets';
import type { Service } from '../store/service';

/** An assistant's entry, before it gets its id and time. */
export type Delivery = ChatAssistantEntry extends infer Entry
  ? Entry extends ChatAssistantEntry
    ? Pick<Entry, 'type' | 'payload'>
    : never
  : never;

/** Writes an entry into a member's chat, and wakes their long polls. */
export function putEntry(service: Service, row: Omit<ChatRow, 'changedAt'>): ChatRow {
  const { store, stamp, chatBell } = service;
  // Validated, because a single entry that the app can't parse would make the whole chat
  // unreadable.
  const entry = chatEntrySchema.parse(row.entry);
  const kept = store.chat.put({ ...row, entry, changedAt: stamp() });
  chatBell.emit(row.memberId);
  return kept;
}

type Words = Pick<ChatUserEntry, 'text'> &
  Partial<Pick<ChatUserEntry, 'inputType' | 'durationSec'>>;

export function addMessage(
  service: Service,
  { id: memberId, familyId }: MemberRow,
  words: Words,
  externalId: string | null = null,
): ChatRow {
  const id = newId();
  const entry: ChatUserEntry = {
    kind: 'user',
    id,
    inputType: 'text',
    status: 'PROCESSING',
    createdAt: service.now().toISOString(),
    ...words,
  };
  return putEntry(service, { id, familyId, memberId, externalId, entry, memo: {} });
}

/** The moment of the latest change after `since`, if there is one. */
export function newsSince({ store }: Service, memberId: string, since: string) {
  const moments = store.chat.where('memberId', memberId).map((row) => row.changedAt);
  return moments
    .filter((moment) => Date.parse(moment) > Date.parse(since))
    .sort()
    .at(-1);
}

export function addDelivery(
  service: Service,
  member: MemberRow,
  delivery: Delivery,
  memo: Memo = {},
): ChatRow {
  const id = newId();
  const entry = {
    kind: 'assistant',
    id,
    status: 'PENDING',
    createdAt: service.now().toISOString(),
    ...delivery,
  } as ChatAssistantEntry;
  const { familyId } = member;
  return putEntry(service, { id, familyId, memberId: member.id, externalId: null, entry, memo });
}

/**
 * A message's first line, cut to the 200 characters that it can hold: names and titles may be long.
 */
export const heading = (text: string): AssistantBlock => ({
  type: 'heading',
  text: truncateUnits(text, 200),
});

/** Sends a message that the member hasn't asked for. */
export const tell = (service: Service, member: MemberRow, payload: AssistantMessagePayload) =>
  addDelivery(service, member, { type: 'assistant_message', payload });

export function setMessageStatus(service: Service, id: string, status: ChatUserEntry['status']) {
  const row = service.store.chat.get(id);
  if (row?.entry.kind === 'user') putEntry(service, { ...row, entry: { ...row.entry, status } });
}

export const MESSAGE_TYPES = { text: 'TEXT', voice: 'VOICE', photo: 'PHOTO' } as const;

/** The member's message as the origin of a record. */
export function sourceOf({ store }: Service, messageId: string): EventSource | null {
  const row = store.chat.get(messageId);
  if (row?.entry.kind !== 'user') return null;
  const { inputType, createdAt } = row.entry;
  return { kind: MESSAGE_TYPES[inputType], senderId: row.memberId, receivedAt: createdAt };
}
