import type { DeliveryActionReply } from '@/contracts/chat/actionReply';
import type { ChatDeliveryActionRequest } from '@/contracts/chat/deliveryActions';
import type { ChatAssistantEntry } from '@/contracts/chat/entries';
import { wholeWords } from '@/contracts/rules/phrase/words';
import { addDelivery, putEntry, setMessageStatus } from '../chatBook';
import { Refusal } from '../refusal';
import type { ChatRow, MemberRow } from '../rows';
import type { Service } from '../service';
import { cardOrQuestion, type Draft, withAnswer } from './drafts';
import { asTitle, type Heard } from './heard';
import { type Reply, send } from './reply';

export type QuestionRow = ChatRow & {
  entry: Extract<ChatAssistantEntry, { type: 'clarification' }>;
};
/** `cardId`: the open card that the member wants changed. */
type Memo = Draft & { cardId?: string };

const isOpen = ({ entry }: ChatRow) => entry.status === 'PENDING' || entry.status === 'SHOWN';

/** The question that waits for the member's next message. */
export const openQuestion = ({ store }: Service, me: MemberRow): QuestionRow | undefined =>
  store.chat
    .where('memberId', me.id)
    .filter(
      (row): row is QuestionRow =>
        row.entry.kind === 'assistant' && row.entry.type === 'clarification',
    )
    .filter(isOpen)
    .at(-1);

const closeQuestion = (service: Service, row: QuestionRow, status: 'DONE' | 'CANCELED') =>
  putEntry(service, { ...row, entry: { ...row.entry, status } });

const NEVER_MIND = wholeWords('отмена|не надо|забудь|неважно');

/** Reads the answer. A second one that says nothing ends the matter. */
export function takeAnswer(
  service: Service,
  row: QuestionRow,
  heard: Heard,
): 'answered' | 'canceled' {
  const draft = row.memo as Memo;
  const { payload } = row.entry;
  const { messageId } = payload;
  const tell = (reason: 'clarification_canceled' | 'clarification_gave_up') =>
    send(
      service,
      { ...heard, messageId },
      {
        delivery: { type: 'notice', payload: { messageId, reason } },
        status: 'REJECTED',
      },
    );

  if (NEVER_MIND.test(heard.norm)) {
    closeQuestion(service, row, 'CANCELED');
    if (!draft.cardId) tell('clarification_canceled');
    return 'canceled';
  }

  const card = draft.cardId ? rewritten(draft, heard) : withAnswer(draft, heard);
  closeQuestion(service, row, 'DONE');
  if (card) {
    supersede(service, draft.cardId);
    send(service, { ...heard, messageId }, cardOrQuestion(card));
  } else if (payload.retried) {
    tell('clarification_gave_up');
  } else {
    const again: Reply['delivery'] = {
      type: 'clarification',
      payload: { ...payload, retried: true },
    };
    addDelivery(service, heard.me, again, row.memo);
  }
  return 'answered';
}

/** A change told in words: a day and time, else a new title. */
function rewritten(draft: Memo, heard: Heard) {
  const changed = withAnswer(draft, heard);
  const key = changed ? ('when' as const) : ('title' as const);
  const card = changed ?? {
    ...draft.card,
    records: draft.card.records.map((record) =>
      record.recordIndex === draft.recordIndex
        ? { ...record, title: asTitle(heard.text) || record.title }
        : record,
    ),
  };
  return {
    ...card,
    records: card.records.map((record) =>
      record.recordIndex === draft.recordIndex
        ? { ...record, changedKeys: [key], sourceQuoteOrigin: 'answer' as const }
        : record,
    ),
  };
}

function supersede(service: Service, cardId: string | undefined) {
  const row = cardId ? service.store.chat.get(cardId) : undefined;
  if (row?.entry.kind !== 'assistant' || row.entry.type !== 'card') return;
  const resolution = { accepted: 0, rejected: 0, superseded: true };
  putEntry(service, { ...row, entry: { ...row.entry, status: 'CANCELED', resolution } });
}

export function actOnQuestion(
  service: Service,
  row: QuestionRow,
  { action }: ChatDeliveryActionRequest,
): DeliveryActionReply {
  if (!isOpen(row)) return { result: 'expired' };
  const { cardId } = row.memo as Memo;
  if (action === 'back_to_card' && cardId) {
    closeQuestion(service, row, 'CANCELED');
    return { result: 'resumed', cardDeliveryId: cardId };
  }
  if (action !== 'cancel_clarification') throw new Refusal(400, 'С этим вопросом так нельзя');
  closeQuestion(service, row, 'CANCELED');
  if (!cardId) setMessageStatus(service, row.entry.payload.messageId, 'REJECTED');
  return { result: 'dismissed' };
}
