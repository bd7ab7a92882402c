/*
 * Turns the chat history into the few words that the capture toast shows about one message.
 * captureToast collects the replies to that message, words the first of them by its type, and lays
 * this wording over neutral defaults. The remaining replies matter only as a number, and only for
 * an edit offer. Everything is computed from the arguments, including the current moment and the
 * viewer's time zone.
 */
import type { CardPayload, CardRecord } from '@/contracts/chat/cards';
import type { ChatAssistantEntry, ChatEntry } from '@/contracts/chat/entries';
import { truncateUnits } from '@/contracts/chat/truncate';
import { autoEditSummary } from '@/contracts/rules/editWording';
import { isAutoSaved } from '@/contracts/rules/isAutoSaved';
import { isOpen } from '@/contracts/rules/isOpen';
import type { Instant } from '@/contracts/rules/zonedTime';
import { cardInShort } from '@/time/delivery/cardInShort';
import { clarificationQuestion } from '@/time/delivery/clarificationQuestion';
import { chatReplyText, noticeText } from '@/time/delivery/noticeWording';

export type CaptureToastView = {
  /**
   * The id of the reply entry that is shown, not of the member's message.
   */
  deliveryId: string;
  tone: 'card' | 'question' | 'info';
  title: string;
  detail: string | null;
  /** One tap can add the card, because there is nothing to decide about it. */
  canConfirm: boolean;
  addedText: string;
};

/**
 * Digests and the like arrive as 'assistant_message' and don't count as a reply to a message.
 */
type Reply = Exclude<ChatAssistantEntry, { type: 'assistant_message' }>;
/**
 * Each reply type must supply a title; what it leaves out comes from the defaults in captureToast.
 */
type Wording = Pick<CaptureToastView, 'title'> & Partial<CaptureToastView>;

/**
 * Counted in UTF-16 units, with the ellipsis included: a title of 91 units becomes 89 plus "…".
 */
const TITLE_LIMIT = 90;

/** For records that don't go to the calendar. */
const ADDED: Partial<Record<CardRecord['recordType'], string>> = {
  TASK: 'Добавил в дела',
  NOTE: 'Добавил в заметки',
};

/** What the toast shows of the first reply to a message. Null while there is none. */
export function captureToast(
  entries: readonly ChatEntry[],
  messageId: string,
  now: Instant,
  here: string,
): CaptureToastView | null {
  const [first, ...others] = repliesTo(messageId, entries);
  if (!first) return null;
  // The title is taken out of the wording, so that the spread at the end can't put the uncut one
  // back.
  const { title, ...wording } = wordingOf(first, others.length, now, here);
  return {
    deliveryId: first.id,
    tone: 'info',
    title: title.length > TITLE_LIMIT ? `${truncateUnits(title, TITLE_LIMIT - 1)}…` : title,
    detail: null,
    canConfirm: false,
    addedText: 'Добавил',
    ...wording,
  };
}

/** If two messages are sent in a row, the replies to both follow the second. */
function repliesTo(messageId: string, entries: readonly ChatEntry[]): Reply[] {
  // A message that hasn't reached the history yet has no replies, so the toast stays empty.
  const at = entries.findIndex(({ kind, id }) => kind === 'user' && id === messageId);
  if (at < 0) return [];
  // An answer to Тамиро's question continues the message that the question was about.
  const continued =
    entries[at]?.status === 'ANSWERED' ? askedAbout(entries.slice(0, at)) : undefined;
  // The search ends at the next user entry. Replies that come after it are not found for this
  // message, even if they carry its id.
  const later = entries.slice(at + 1);
  const next = later.findIndex(({ kind }) => kind === 'user');
  return (next < 0 ? later : later.slice(0, next))
    .filter(isReply)
    .filter(({ payload }) => payload.messageId === messageId || payload.messageId === continued);
}

const isReply = (entry: ChatEntry): entry is Reply =>
  entry.kind === 'assistant' && entry.type !== 'assistant_message';

/**
 * The latest clarification before the message decides. Its payload names the message it asked
 * about, and replies under that id are then accepted too. Undefined if nothing was asked.
 */
const askedAbout = (earlier: ChatEntry[]) =>
  earlier
    .filter(isReply)
    .filter(({ type }) => type === 'clarification')
    .at(-1)?.payload.messageId;

function wordingOf(reply: Reply, moreReplies: number, now: Instant, here: string): Wording {
  switch (reply.type) {
    case 'card':
      // A card that is no longer open can't be confirmed from the toast.
      return cardWording(reply.payload, isOpen(reply), now, here);
    case 'clarification':
      return { tone: 'question', title: clarificationQuestion(reply.payload) };
    case 'notice':
      return { title: noticeText(reply.payload) };
    case 'chat_reply':
      return { title: chatReplyText(reply.payload) };
    case 'edit_offer': {
      // Without a summary, the title is a general one and the detail sends people to the chat. If
      // more replies follow, their number takes the place of either detail.
      const summary = autoEditSummary(reply.payload, here);
      const title = summary ?? 'Предлагаю правку';
      if (moreReplies > 0) return { title, detail: `Ещё ${moreReplies} — в чате` };
      return { title, detail: summary ? null : 'Посмотри в чате' };
    }
    // An answer, or a type that only a newer service knows.
    default:
      return { title: 'Ответ готов', detail: 'Подробности — в чате' };
  }
}

function cardWording(card: CardPayload, isUndecided: boolean, now: Instant, here: string): Wording {
  const { title, details } = cardInShort(card, now, here);
  // The cast relies on a card having at least one record; reading `first.recordType` would throw
  // on an empty list.
  const [first, ...others] = card.records as [CardRecord, ...CardRecord[]];
  // Also true for a single record. Two tasks give "Добавил в дела"; a task with an event is mixed
  // and gets the calendar text, as do events, which have no entry in ADDED.
  const areAlike = others.every(({ recordType }) => recordType === first.recordType);
  return {
    tone: 'card',
    title,
    detail: details.join(' · '),
    canConfirm:
      isUndecided &&
      !isAutoSaved(card) &&
      card.records.every(({ similarEvents }) => !similarEvents?.length),
    addedText: (areAlike && ADDED[first.recordType]) || 'Добавил в календарь',
  };
}
