/*
 * Carries out a button press on a card whose records all stay on it, while `memo.decided` notes
 * what became of each. The helpers inside `actOnCard` share `card`, `memo` and `decided`: `change`
 * edits the copy, `add` stores open records until one raises a question, `goOn` resumes after an
 * answer, and `keep` writes everything to the chat. A change that isn't followed by `keep` is
 * lost. Cards that were saved without asking take another path and can only be undone.
 */
import type { DeliveryActionReply } from '@/contracts/chat/actionReply';
import type { CardPayload, CardRecord } from '@/contracts/chat/cards';
import { cardRecordVisibility } from '@/contracts/chat/cardVisibility';
import type { ChatDeliveryActionRequest } from '@/contracts/chat/deliveryActions';
import type { ChatAssistantEntry } from '@/contracts/chat/entries';
import { undoAvailable, undoMomentOf } from '@/contracts/rules/undoWindow';
import { addDelivery, putEntry, setMessageStatus } from '../chatBook';
import { deleteRecord, editRecord, findRecord } from '../records';
import { Refusal } from '../refusal';
import { relativesAmong } from '../relatives';
import type { ChatRow, MemberRow } from '../rows';
import type { Service } from '../service';
import { eventView } from './eventView';
import { saveRecord } from './proposals';

type CardEntry = Extract<ChatAssistantEntry, { type: 'card' }>;
export type CardRow = ChatRow & { entry: CardEntry };

/** How far a card is: what was decided of each record, and whether the member said "add". */
type Memo = {
  /**
   * By `recordIndex`. A record without a key here is still open.
   */
  decided?: Record<number, 'accepted' | 'rejected'>;
  adding?: boolean;
  /**
   * Ids of events stored without asking. Once set, 'reject' undoes them and other actions are
   * refused.
   */
  saved?: string[];
};

export function actOnCard(
  service: Service,
  me: MemberRow,
  row: CardRow,
  request: ChatDeliveryActionRequest,
): DeliveryActionReply {
  // `decided` gets a copy of its own, since the actions write into it and the stored row must not
  // change before `keep`.
  const memo: Memo = { ...row.memo, decided: { ...(row.memo as Memo).decided } };
  // The same object as `memo.decided`, so what is written here is stored along with the memo.
  const decided = memo.decided ?? {};
  let card = row.entry.payload;
  // Worked out afresh on each call, so it follows both `card` and `decided`.
  const open = () => card.records.filter((record) => !decided[record.recordIndex]);

  // An index that isn't on the card changes nothing.
  const change = (index: number, fields: (record: CardRecord) => Partial<CardRecord>) => {
    card = {
      ...card,
      records: card.records.map((one) =>
        one.recordIndex === index ? { ...one, ...fields(one) } : one,
      ),
    };
  };

  const keep = (): void => {
    const results = Object.values(decided);
    // The card closes by itself with the last decision. Of three records, two accepted and one
    // rejected give DONE with { accepted: 2, rejected: 1 }; none accepted gives CANCELED.
    const isOver = open().length === 0;
    const accepted = results.filter((result) => result === 'accepted').length;
    putEntry(service, {
      ...row,
      entry: {
        ...row.entry,
        payload: card,
        ...(isOver && {
          status: accepted > 0 ? 'DONE' : 'CANCELED',
          resolution: { accepted, rejected: results.length - accepted },
        }),
      },
      memo,
    });
    if (isOver) {
      setMessageStatus(service, card.messageId, accepted > 0 ? 'CONFIRMED' : 'REJECTED');
    }
  };

  /** Adds the records one by one, until one of them raises a question. */
  const add = (forcedIndex?: number): DeliveryActionReply => {
    // The list is fixed when the loop starts, so marking a record as accepted inside doesn't make
    // it skip the next.
    for (const record of open()) {
      const { recordIndex } = record;
      const [similar] = record.similarEvents;
      // Only the first similar event is asked about. `forcedIndex` is the record for which the
      // member has already said to add it anyway; it can still raise the question below.
      if (similar && recordIndex !== forcedIndex) {
        const { startsAt, hasExplicitTime } = similar;
        const duplicate = { recordIndex, startsAt, hasExplicitTime, title: record.title };
        // Stores the decisions so far before asking. Otherwise the records added ahead of this one
        // would count as open and be added again after the answer.
        keep();
        return { result: 'duplicate_found', duplicate, card };
      }
      if (asksWho(record)) {
        keep();
        const options = service.store.members
          .ofFamily(me.familyId)
          .slice(0, 20)
          .map(({ id, profile }) => ({ memberId: id, displayName: profile.displayName }));
        const openRecords = open().length;
        return {
          result: 'participants_asked',
          participantsQuestion: { recordIndex, options, openRecords },
          card,
        };
      }
      saveRecord(service, me, card, record);
      decided[recordIndex] = 'accepted';
    }
    keep();
    return { result: 'confirmed' };
  };

  /** The answer to a question raised while adding goes on with the rest. */
  const goOn = (otherwise: DeliveryActionReply): DeliveryActionReply => {
    // `add` calls `keep` on each of its ways out, so it isn't needed here. If the second of three
    // records raised a question and is skipped, `add` goes on with the third.
    if (memo.adding && open().length > 0) return add();
    keep();
    return otherwise;
  };

  // Falls back to 0, so code that must tell "no record named" from "the first record" looks at
  // `request.recordIndex` itself.
  const index = request.recordIndex ?? 0;
  if (request.recordIndex !== undefined && !card.records.some((one) => one.recordIndex === index)) {
    throw new Refusal(404, 'Такой записи на карточке нет');
  }
  if (row.entry.status === 'DONE' || row.entry.status === 'CANCELED') return { result: 'expired' };
  // Stands after the check of the status: a card that was undone, or whose time has run out,
  // answers 'expired'.
  if (memo.saved && request.action === 'reject') return undoSaved(service, me, row, memo.saved);
  if (memo.saved) throw new Refusal(400, 'Это уже записано — поправь саму запись');

  switch (request.action) {
    case 'confirm':
      memo.adding = true;
      return add(request.force ? index : undefined);
    case 'skip':
      decided[index] = 'rejected';
      return goOn({ result: 'rejected' });
    case 'reject':
      // Goes over open records only, so one accepted earlier is never turned into a rejected one.
      // Without an index all that are open are rejected.
      for (const record of open()) {
        if (request.recordIndex === undefined || record.recordIndex === index) {
          decided[record.recordIndex] = 'rejected';
        }
      }
      return goOn({ result: 'rejected' });
    case 'who': {
      // Filtering the family's own members means that an id from outside it is dropped without an
      // error.
      const members = service.store.members
        .ofFamily(me.familyId)
        .filter(({ id }) => request.all || request.memberIds?.includes(id));
      change(index, () => ({
        participantIds: members.map(({ id }) => id),
        participants: members.map(({ profile }) => profile.displayName),
      }));
      // The argument is built after `change`, so the reply has the new participants. While adding,
      // the reply of `add` takes its place.
      return goOn({ result: 'editing', card });
    }
    case 'move': {
      const record = card.records.find((one) => one.recordIndex === index);
      const event = findRecord(service, me, request.eventId ?? '');
      // Rewrites the existing event with the card's title and time instead of storing a second
      // one. Without an explicit hour it becomes an all-day event.
      const moved = editRecord(service, me, event, {
        title: record?.title,
        startsAt: record?.startsAt ?? event.startsAt,
        allDay: !record?.hasExplicitTime,
      });
      // The record counts as accepted, since the event now stands for it.
      decided[index] = 'accepted';
      keep();
      return { result: 'moved', event: eventView(moved) };
    }
    case 'reminder':
      change(index, () => ({ reminderOffsetsMin: request.reminderOffsetsMin ?? null }));
      keep();
      return { result: 'editing', card };
    case 'visibility':
      change(index, (record) => ({
        visibility: cardRecordVisibility(card, record) === 'FAMILY' ? 'PRIVATE' : 'FAMILY',
      }));
      keep();
      return { result: 'visibility', card };
    case 'fill': {
      const { record } = request;
      if (record) {
        const people = relativesAmong(service, me, record.participantIds);
        const participants = people.map(({ profile }) => profile.displayName);
        // The names are worked out from the ids and not taken from the form. Similar events were
        // found for the former wording and are cleared, so adding this record raises no question
        // about a duplicate.
        change(index, () => ({ ...record, participants, similarEvents: [] }));
      }
      keep();
      return { result: 'editing', card };
    }
    case 'edit': {
      // The question carries the card as it is now, its first open record and the row's id. The
      // card itself isn't written here.
      const question = addDelivery(
        service,
        me,
        {
          type: 'clarification',
          payload: {
            messageId: card.messageId,
            field: 'edit',
            recordType: card.records[0]?.recordType ?? 'EVENT',
            hasDate: true,
            timezone: card.timezone,
          },
        },
        { card, recordIndex: open()[0]?.recordIndex ?? 0, cardId: row.id },
      );
      return { result: 'editing', clarificationId: question.id };
    }
    default:
      throw new Refusal(400, 'С карточкой так нельзя');
  }
}

/** «Забрать детей»: whose they are is clear, who goes is not. */
const asksWho = ({ title, participantIds }: CardRecord) =>
  participantIds.length === 0 && /(?:ребён|ребен|дет(?:и|ей|ям))/i.test(title);

/** Takes back what was saved without asking, while that is still possible. */
function undoSaved(
  service: Service,
  me: MemberRow,
  row: CardRow,
  savedIds: string[],
): DeliveryActionReply {
  const { payload, createdAt } = row.entry;
  const { records, timezone, messageId }: CardPayload = payload;
  // An id whose event no longer exists is left out.
  const saved = savedIds.flatMap((id) => service.store.events.get(id) ?? []);
  // One record still within its time is enough for the whole card.
  const isInTime = records.some(({ startsAt, hasExplicitTime }) =>
    undoAvailable(createdAt, [undoMomentOf(startsAt, hasExplicitTime, timezone)], service.now()),
  );
  // Equal times mean that an event wasn't edited since it was stored. A single edited one keeps
  // all of them from being deleted.
  const canUndo = isInTime && saved.every((event) => event.updatedAt === event.createdAt);
  if (canUndo) for (const event of saved) deleteRecord(service, me, event);
  // For a card of two records: [0, 2] if undone, [2, 0] if not.
  const [accepted, rejected] = canUndo ? [0, records.length] : [records.length, 0];
  // Written even if undoing failed: the card then becomes DONE and is marked as expired, and the
  // next press stops at the check of the status in `actOnCard`.
  putEntry(service, {
    ...row,
    entry: {
      ...row.entry,
      status: canUndo ? 'CANCELED' : 'DONE',
      resolution: { accepted, rejected, ...(!canUndo && { expired: true }) },
    },
  });
  if (canUndo) setMessageStatus(service, messageId, 'REJECTED');
  return { result: canUndo ? 'rejected' : 'expired' };
}
