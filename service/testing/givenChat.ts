/*
 * Fills a member's chat with prepared entries, so that a test can start from any state of it. The
 * input passes `givenChatSchema`, `complete` adds what was left out, and `giveChat` stores the
 * result after any generated history. The loose schema lets unknown fields through, and the check
 * against `chatEntrySchema` comes once the entry is complete.
 */
import { z } from 'zod';
import { type ChatEntry, chatEntrySchema } from '@/contracts/chat/entries';
import { check } from '../endpoints';
import { putEntry } from '../messages/chatBook';
import { found } from '../store/refusal';
import { newId } from '../store/secrets';
import type { Service } from '../store/service';
import { longHistory } from './longHistory';

/**
 * Applies to each member of the union separately, so that `type` and `payload` stay a matching
 * pair. `messageId` is left out because `complete` supplies it.
 */
type Given<Entry> = Entry extends { type: infer Type; payload: infer Payload }
  ? Partial<Omit<Entry, 'payload'>> & { type: Type; payload: Omit<Payload, 'messageId'> }
  : Partial<Entry> & { text: string };

/**
 * An entry without its defaults: `{ text }` is the member's, `{ type, payload }` the assistant's.
 */
export type GivenEntry = Given<z.input<typeof chatEntrySchema>> & { agoMs?: number };

export type GivenChat = {
  memberId?: string;
  /** Empties the chat first. */
  clear?: boolean;
  /** How many old, decided entries of all kinds to add first. */
  history?: number;
  entries?: GivenEntry[];
};

const givenEntrySchema = z.looseObject({
  agoMs: z.number().default(0),
  payload: z.looseObject({}).optional(),
});

export const givenChatSchema = z.object({
  memberId: z.string().default('demo-anna'),
  clear: z.boolean().default(false),
  history: z.int().min(0).max(5000).default(0),
  entries: z.array(givenEntrySchema).default([]),
});

function complete({ now }: Service, given: z.output<typeof givenEntrySchema>): ChatEntry {
  const { agoMs, payload, ...rest } = given;
  // The presence of a payload alone decides whose entry it is.
  const usual = payload
    ? { kind: 'assistant', status: 'SHOWN', payload: { messageId: newId(), ...payload } }
    : { kind: 'user', status: 'PROCESSED', inputType: 'text' };
  const createdAt = new Date(now().getTime() - agoMs).toISOString();
  // The order matters: what was given comes last and wins over the defaults, including `id` and
  // `createdAt`.
  return check(chatEntrySchema, { id: newId(), createdAt, ...usual, ...rest });
}

/** Adds entries to the end of a member's chat. One whose id exists already replaces that entry. */
export function giveChat(service: Service, given: z.output<typeof givenChatSchema>) {
  const { store } = service;
  const me = found(store.members.get(given.memberId));
  // Built before the transaction below. `longHistory` rolls back a transaction of its own, which
  // it couldn't do inside another one, and an invalid entry throws before the chat is cleared.
  const entries = [
    ...longHistory(service, me, given.history),
    ...given.entries.map((entry) => complete(service, entry)),
  ];
  store.transaction(() => {
    if (given.clear) store.chat.removeOfMember(me.id);
    for (const entry of entries) {
      const row = { id: entry.id, familyId: me.familyId, memberId: me.id, externalId: null };
      // A row that exists keeps its `externalId`, `memo` and owner, because it is spread over the
      // defaults. `entry` comes last, so it is replaced.
      putEntry(service, { ...row, memo: {}, ...store.chat.get(entry.id), entry });
    }
  });
  return entries;
}
