import type { DeliveryActionReply } from '@/contracts/chat/actionReply';
import type { ChatDeliveryActionRequest } from '@/contracts/chat/deliveryActions';
import type { ChatAssistantEntry } from '@/contracts/chat/entries';
import { isOpen } from '@/contracts/rules/isOpen';
import { placeOf } from '@/contracts/rules/phrase/language/pieces';
import { wholeWords } from '@/contracts/rules/phrase/language/words';
import { staysAway } from '@/contracts/rules/phrase/recordNews';
import { isReport } from '@/contracts/rules/phrase/reports';
import { addDelivery, putEntry, setMessageStatus } from '../../messages/chatBook';
import { Refusal } from '../../store/refusal';
import type { ChatRow, MemberRow, Memo } from '../../store/rows';
import type { Service } from '../../store/service';
import { purchaseWish } from '../answers/buying';
import { asksSomething } from '../answers/questions';
import { isCourtesy } from '../answers/smallTalk';
import { isAnything, withAnswers } from '../drafts/answered';
import { cardOrQuestion, withMore, withRecord } from '../drafts/drafts';
import { readHalf } from '../drafts/halfRead';
import type { DraftRecord } from '../drafts/readRecord';
import { namesRecord } from '../edits/editExisting';
import { asksForEdit } from '../edits/editWish';
import { type Heard, whenIn } from '../words/heard';
import { onlyHides, splitPrivacy } from '../words/remarks';
import { notice, type Reply, send } from '../words/reply';
import { saidBefore } from '../words/saidBefore';
import { type CardRow, closeCard } from './cardRow';
import { rewordCard } from './rewording';
import { saveAtOnce } from './saveAtOnce';

export type QuestionRow = ChatRow & {
  entry: Extract<ChatAssistantEntry, { type: 'clarification' }>;
};

const openQuestions = ({ store }: Service, me: MemberRow) =>
  store.chat
    .where('memberId', me.id)
    .filter(
      (row): row is QuestionRow =>
        row.entry.kind === 'assistant' && row.entry.type === 'clarification',
    )
    .filter(({ entry }) => isOpen(entry));

/** The question that the member's next message may answer. */
export const openQuestion = (service: Service, me: MemberRow): QuestionRow | undefined =>
  openQuestions(service, me).at(-1);

const closeQuestion = (service: Service, row: QuestionRow, status: 'DONE' | 'CANCELED') =>
  putEntry(service, { ...row, entry: { ...row.entry, status } });

export function dropQuestionAbout(service: Service, me: MemberRow, cardId: string) {
  for (const row of openQuestions(service, me)) {
    if (row.memo.cardId === cardId) closeQuestion(service, row, 'CANCELED');
  }
}

export function askWhatToChange(service: Service, me: MemberRow, { id, entry }: CardRow): ChatRow {
  const waiting = openQuestion(service, me);
  if (waiting?.memo.cardId === id) return waiting;
  dropQuestionAbout(service, me, id);

  const card = entry.payload;
  const { messageId, timezone } = card;
  const { recordType = 'EVENT', recordIndex = 0 } = card.records[0] ?? {};
  const payload = { messageId, field: 'edit' as const, recordType, hasDate: true, timezone };
  const memo = { card, recordIndex, cardId: id };
  return addDelivery(service, me, { type: 'clarification', payload }, memo);
}

/**
 * Drops the question and everything in its message. A card that was being corrected is closed, too.
 */
function giveUp(service: Service, row: QuestionRow) {
  const { cardId } = row.memo;
  closeQuestion(service, row, 'CANCELED');
  if (cardId) closeCard(service, cardId);
  setMessageStatus(service, row.entry.payload.messageId, 'REJECTED');
}

const NEVER_MIND = wholeWords('отмена|не надо|не нужно|забудь(?! про)|неважно|передумала?');
const TO_KEEP = /^(?:запомни|заметка|напомни)(?![а-я])/;

/** «Не надо», but not «заметка: Лёве не надо орехов» */
export const isNeverMind = ({ norm }: Heard): boolean =>
  NEVER_MIND.test(norm) && !TO_KEEP.test(norm);

/**
 * Null if the message doesn't answer the question: it may say something new, and the question stays
 * open.
 */
export function takeAnswer(
  service: Service,
  row: QuestionRow,
  heard: Heard,
): 'answered' | 'canceled' | null {
  const asked = { ...heard, messageId: row.entry.payload.messageId };
  const record = recordOf(row);
  const isSettled = record && isAnything(record, row.entry.payload.field, heard);
  // «В среду в 15, маме знать не надо» isn't refused.
  const { said } = splitPrivacy(heard);
  const isRefused = isNeverMind(said) || (record && /^(?:нет|не-?а)[^а-я]*$/.test(heard.norm));
  if (!isSettled && isRefused) {
    giveUp(service, row);
    const reply = notice(asked, { reason: 'clarification_canceled' });
    send(service, asked, { ...reply, status: 'REJECTED' });
    return 'canceled';
  }
  const isAnswer = isSettled || !isNews(service, heard, row.memo);
  if (isAnswer && row.entry.payload.field === 'title' && isNextRecord(heard)) {
    giveUp(service, row);
    return null;
  }
  const reply = isAnswer ? replyTo(service, row, heard) : null;
  if (!reply) return null;
  closeQuestion(service, row, 'DONE');
  send(service, asked, reply);
  return 'answered';
}

const FOR_A_DAY = /(?:^|\s)(?:ко?|на|до|про|для|за)\s$/;

/**
 * «Парикмахер в среду в 10», said when the title of something else was asked for. «Подготовка к 8
 * марта» is a title.
 */
function isNextRecord(heard: Heard): boolean {
  const { text, norm } = heard;
  const read = readHalf(text, heard);
  const when = whenIn(text, heard);
  if (!read?.title || !(read.repeat || when?.hasDate)) return false;
  const before = norm.slice(0, placeOf(when?.fragments[0] ?? '', norm));
  return read.repeat !== null || read.time !== null || !FOR_A_DAY.test(before);
}

const ORDER = /^(?:запомни|забудь|заметка)(?![а-я])/;

/** Orders, reports and thanks aren't answers: «Отмени бассейн» isn't the title of a new event. */
function isNews(service: Service, heard: Heard, { cardId }: Memo): boolean {
  const { norm, text } = heard;
  if (asksSomething(norm) || isCourtesy(norm) || isReport(text)) return true;
  // For an open card, «перенеси на 18» and «заметка: взять шапочку» are corrections.
  if (cardId) return namesRecord(service, heard);
  if (onlyHides(text, heard)) return true;
  const isReminder = norm.startsWith('напомни') && whenIn(text, heard) !== null;
  const isOrder = isReminder || ORDER.test(norm) || asksForEdit(text);
  return isOrder || staysAway(norm) || Boolean(purchaseWish(heard));
}

/**
 * Repeats the open question after a message that meant nothing, or gives up the second time. Only
 * if the question was the assistant's last message: an older one has nothing to do with it.
 */
export function askAgain(service: Service, heard: Heard): Reply | null {
  const row = openQuestion(service, heard.me);
  if (!row || saidBefore(service, heard).at(-1)?.id !== row.id) return null;
  const { payload } = row.entry;
  if (payload.retried) {
    giveUp(service, row);
    const { messageId } = payload;
    return {
      delivery: { type: 'notice', payload: { messageId, reason: 'clarification_gave_up' } },
    };
  }
  closeQuestion(service, row, 'DONE');
  return {
    delivery: { type: 'clarification', payload: { ...payload, retried: true } },
    memo: row.memo,
    status: 'ANSWERED',
  };
}

/** «Да» tells neither a day nor a title. */
export const askAfterYes = (service: Service, heard: Heard): Reply | null =>
  /^(?:да|ага|угу|ок|окей|хорошо|ладно)[^а-я]*$/.test(heard.norm) &&
  !openQuestion(service, heard.me)?.memo.cardId
    ? askAgain(service, heard)
    : null;

/** The new record that the question is about. */
function recordOf({ memo }: QuestionRow): DraftRecord | undefined {
  const { card, recordIndex, cardId } = memo;
  return cardId ? undefined : card?.records.find((one) => one.recordIndex === recordIndex);
}

/** Null when the answer can't be read. */
function replyTo(service: Service, row: QuestionRow, heard: Heard): Reply | null {
  const { card, cardId, savesAtOnce } = row.memo;
  if (!card) return null;
  if (cardId) return rewordCard(service, heard, cardId, card);
  const record = recordOf(row);
  const { said, isPrivate } = splitPrivacy(heard);
  const answered = record ? withAnswers(record, row.entry.payload.field, said) : [];
  const [first, ...more] = answered.map((one) =>
    isPrivate ? { ...one, visibility: 'PRIVATE' as const } : one,
  );
  if (!first) return null;
  const whole = withRecord(card, first);
  const reply = cardOrQuestion(service, heard.me, more.length > 0 ? withMore(whole, more) : whole);
  return savesAtOnce ? saveAtOnce(service, heard.me, reply) : reply;
}

export function actOnQuestion(
  service: Service,
  row: QuestionRow,
  { action }: ChatDeliveryActionRequest,
): DeliveryActionReply {
  if (!isOpen(row.entry)) return { result: 'expired' };
  const { cardId } = row.memo;
  if (action === 'back_to_card' && cardId) {
    closeQuestion(service, row, 'CANCELED');
    return { result: 'resumed', cardDeliveryId: cardId };
  }
  if (action !== 'cancel_clarification') throw new Refusal(400, 'С этим вопросом так нельзя');
  giveUp(service, row);
  return { result: 'dismissed' };
}
