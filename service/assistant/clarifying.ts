/*
 * Runs the assistant's questions to a member, from asking to closing. A question is a chat row
 * whose memo holds the unfinished card, so nothing has to be remembered outside the store. The
 * member's answer goes through `takeAnswer`, which sends a card or a further question, asks once
 * more, or gives up. Buttons under the question go through `actOnQuestion`. A `cardId` in the memo
 * marks a question about changing an open card, and several steps branch on it.
 */
import type { DeliveryActionReply } from '@/contracts/chat/actionReply';
import type { CardPayload, CardRecord } from '@/contracts/chat/cards';
import { MAX_SOURCE_QUOTE_LENGTH } from '@/contracts/chat/constants';
import type { ChatDeliveryActionRequest } from '@/contracts/chat/deliveryActions';
import type { ChatAssistantEntry } from '@/contracts/chat/entries';
import { truncateUnits } from '@/contracts/chat/truncate';
import { wholeWords } from '@/contracts/rules/phrase/words';
import { addDelivery, putEntry, setMessageStatus } from '../chatBook';
import { Refusal } from '../refusal';
import type { ChatRow, MemberRow } from '../rows';
import type { Service } from '../service';
import { type CardRow, closeCard, isOpen } from './cardRow';
import {
  cardOrQuestion,
  cardReply,
  type Draft,
  quoteKindOf,
  withAnswer,
  withRecord,
} from './drafts';
import type { Heard } from './heard';
import { notice, type Reply, send } from './reply';
import { meantRecord, reworded, withChanges } from './rewording';

export type QuestionRow = ChatRow & {
  entry: Extract<ChatAssistantEntry, { type: 'clarification' }>;
};
/** `cardId`: the open card that the member wants changed. */
type Memo = Draft & { cardId?: string };

const openQuestions = ({ store }: Service, me: MemberRow) =>
  store.chat
    .where('memberId', me.id)
    .filter(
      (row): row is QuestionRow =>
        row.entry.kind === 'assistant' && row.entry.type === 'clarification',
    )
    .filter(isOpen);

/** The question that waits for the member's next message. */
export const openQuestion = (service: Service, me: MemberRow): QuestionRow | undefined =>
  openQuestions(service, me).at(-1);

const closeQuestion = (service: Service, row: QuestionRow, status: 'DONE' | 'CANCELED') =>
  putEntry(service, { ...row, entry: { ...row.entry, status } });

/**
 * A question left open would take the member's next message as its answer, although its card is no
 * longer the subject.
 */
export function dropQuestionAbout(service: Service, me: MemberRow, cardId: string) {
  for (const row of openQuestions(service, me)) {
    if (row.memo.cardId === cardId) closeQuestion(service, row, 'CANCELED');
  }
}

export function askWhatToChange(service: Service, me: MemberRow, { id, entry }: CardRow): ChatRow {
  const waiting = openQuestion(service, me);
  // Asking again about the same card returns the question already waiting. If a newer question has
  // come in between, the old one is dropped and asked afresh, so that it is the latest again.
  if (waiting?.memo.cardId === id) return waiting;
  dropQuestionAbout(service, me, id);

  const card = entry.payload;
  const { messageId, timezone } = card;
  const { recordType = 'EVENT', recordIndex = 0 } = card.records[0] ?? {};
  const payload = { messageId, field: 'edit' as const, recordType, hasDate: true, timezone };
  // The card itself stays open while the question waits. It is closed only when a correction has
  // been read or the matter is given up.
  const memo: Memo = { card, recordIndex, cardId: id };
  return addDelivery(service, me, { type: 'clarification', payload }, memo);
}

/** Nothing of the message is written down, and the card that was being corrected goes too. */
function giveUp(service: Service, row: QuestionRow) {
  const { cardId } = row.memo as Memo;
  closeQuestion(service, row, 'CANCELED');
  if (cardId) closeCard(service, cardId);
  // This is the message that led to the question, not the answer to it.
  setMessageStatus(service, row.entry.payload.messageId, 'REJECTED');
}

const NEVER_MIND = wholeWords('отмена|не надо|забудь|неважно');

/** Reads the answer. A second one that says nothing ends the matter. */
export function takeAnswer(
  service: Service,
  row: QuestionRow,
  heard: Heard,
): 'answered' | 'canceled' {
  const { payload } = row.entry;
  // Replies are filed under the message that started the matter, so its status changes and not
  // that of the answer.
  const asked = { ...heard, messageId: payload.messageId };
  const tell = (reason: 'clarification_canceled' | 'clarification_gave_up') => {
    giveUp(service, row);
    send(service, asked, { ...notice(asked, { reason }), status: 'REJECTED' });
  };

  if (NEVER_MIND.test(heard.norm)) {
    tell('clarification_canceled');
    return 'canceled';
  }

  // For an unreadable correction this returns null before the old card is closed, so the second
  // attempt still finds it open.
  const reply = replyTo(service, row, heard);
  // `retried` belongs to one question. An answer that is read but leaves something else lacking
  // leads to a new question without the mark, which again allows one failed attempt.
  if (!reply && payload.retried) {
    tell('clarification_gave_up');
    return 'answered';
  }
  closeQuestion(service, row, 'DONE');
  // The memo goes along unchanged, so the repeated question still knows its draft and card.
  const again = { type: 'clarification' as const, payload: { ...payload, retried: true } };
  if (reply) send(service, asked, reply);
  else addDelivery(service, heard.me, again, row.memo);
  return 'answered';
}

/** Null when the answer can't be read. */
function replyTo(service: Service, row: QuestionRow, heard: Heard): Reply | null {
  const { card, recordIndex, cardId } = row.memo as Memo;
  if (cardId) {
    const record = meantRecord(card, heard);
    const changed = record && reworded(record, heard);
    if (!changed) return null;
    // The old card closes before its successor is sent, with nothing accepted or rejected, so two
    // versions can't both be confirmed.
    closeCard(service, cardId, { accepted: 0, rejected: 0, superseded: true });
    const quoted: CardRecord = {
      ...withChanges(record, changed, card),
      sourceQuote: truncateUnits(heard.text, MAX_SOURCE_QUOTE_LENGTH),
      sourceQuoteKind: quoteKindOf(service, heard),
      sourceQuoteOrigin: 'answer',
    };
    // `unmarked` has to come first: applied afterwards, it would also strip the marks from the
    // record just changed.
    return cardReply(service, heard.me, withRecord(unmarked(card), quoted));
  }
  // Looked up by `recordIndex`, which needn't be the position in the array.
  const record = card.records.find((one) => one.recordIndex === recordIndex);
  const answered = record && withAnswer(record, row.entry.payload.field, heard);
  // One answer may not be enough. An untitled series without a last day is first asked for its
  // title, then for its end.
  return answered ? cardOrQuestion(service, heard.me, withRecord(card, answered)) : null;
}

/** What an earlier correction changed is no news on the next version. */
const unmarked = (card: CardPayload): CardPayload => ({
  ...card,
  records: card.records.map(({ changedKeys: _, ...record }) => record),
});

export function actOnQuestion(
  service: Service,
  row: QuestionRow,
  { action }: ChatDeliveryActionRequest,
): DeliveryActionReply {
  if (!isOpen(row)) return { result: 'expired' };
  const { cardId } = row.memo as Memo;
  // Going back cancels only the question: the card stays open and the message keeps its status. A
  // question without a card falls through to the refusal below.
  if (action === 'back_to_card' && cardId) {
    closeQuestion(service, row, 'CANCELED');
    return { result: 'resumed', cardDeliveryId: cardId };
  }
  if (action !== 'cancel_clarification') throw new Refusal(400, 'С этим вопросом так нельзя');
  giveUp(service, row);
  return { result: 'dismissed' };
}
