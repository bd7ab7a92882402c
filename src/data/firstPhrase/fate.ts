import type { ChatAssistantEntry, ChatEntry } from '@/contracts/chat/entries';
import type { NoticeReason } from '@/contracts/chat/notices';
import { answeredMessageId } from '@/contracts/rules/answeredMessageId';
import { isAutoSaved } from '@/contracts/rules/isAutoSaved';
import { isOpen } from '@/contracts/rules/isOpen';
import type { OutboxItem } from '../offline/outbox';
import type { GivenPhrase } from './given';

type Fate = {
  /** Null: the member has refused the card, answered the question or deleted the message. */
  state: GivenPhrase['state'] | null;
  /** A card that only needs a tap on «Добавить». */
  cardId?: string;
};

type Talk = { entries: readonly ChatEntry[]; hasOlder: boolean };

const SENT: Fate = { state: 'sent' };
const ASKS: Fate = { state: 'asks' };
const ANSWERED: Fate = { state: 'answered' };
const FILED: Fate = { state: 'filed' };
const OVER: Fate = { state: null };

const STORED: readonly NoticeReason[] = [
  'purchase_stored',
  'note_stored',
  'memory_saved',
  'settings_changed',
];

/** What became of the phrase, according to the chat and the outbox (null while it isn't loaded). */
export function phraseFate(
  { text, state }: GivenPhrase,
  { entries, hasOlder }: Talk,
  outbox: readonly OutboxItem[] | null,
): Fate {
  const queued = outbox?.find((item) => item.kind === 'text' && item.text === text);
  if (queued?.state === 'failed' || queued?.state === 'confirm') return ASKS;
  const message = entries.find((entry) => entry.kind === 'user' && entry.text === text);
  if (!message) {
    // Deleted in the chat, or answered long ago, on a page that isn't loaded.
    const isGone = outbox && !queued && (state !== 'sent' || hasOlder);
    return isGone ? OVER : SENT;
  }
  const reply = entries.find((entry) => answeredMessageId(entry) === message.id);
  return reply?.kind === 'assistant' ? fateOf(reply) : SENT;
}

function fateOf(reply: ChatAssistantEntry): Fate {
  switch (reply.type) {
    case 'card':
      if (isAutoSaved(reply.payload)) return FILED;
      if (isOpen(reply)) return { ...SENT, cardId: reply.id };
      return reply.resolution?.accepted ? FILED : OVER;
    case 'clarification':
      return isOpen(reply) ? ASKS : OVER;
    case 'notice':
      return STORED.includes(reply.payload.reason) ? FILED : ANSWERED;
    default:
      return ANSWERED;
  }
}
