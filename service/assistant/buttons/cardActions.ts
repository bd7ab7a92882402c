/*
 * Carries out a button press on a card of proposed records. `actOnCard` first deals with closed
 * and already saved cards, then takes a desk: a working copy of the card and its memo, which the
 * action changes in memory and `putAway` writes to the chat once at the end. A decided record
 * leaves the card for the accepted or rejected list, so the card holds just what is still open.
 * While `memo.adding` is set, the answer to a question goes on with adding the rest. An exception
 * on the way skips `putAway`, and the working copy is dropped.
 */
import type { DeliveryActionReply } from '@/contracts/chat/actionReply';
import type { CardRecord } from '@/contracts/chat/cards';
import { cardRecordVisibility } from '@/contracts/chat/cardVisibility';
import { PARTICIPANTS_LIMIT } from '@/contracts/chat/constants';
import type { ChatDeliveryActionRequest } from '@/contracts/chat/deliveryActions';
import { isOpen } from '@/contracts/rules/isOpen';
import { addNote } from '../../lists/notes';
import { relativesAmong } from '../../members/relatives';
import { putEntry, setMessageStatus } from '../../messages/chatBook';
import { findRecord } from '../../records/records';
import { Refusal } from '../../store/refusal';
import type { MemberRow } from '../../store/rows';
import type { Service } from '../../store/service';
import type { CardRow } from '../cards/cardRow';
import { askWhatToChange, dropQuestionAbout } from '../cards/clarifying';
import { withChanges } from '../cards/rewording';
import { replaceRecord, saveRecord } from '../cards/saveRecord';
import { undoSaved } from '../cards/undoSaved';
import { shownToDoers, withFittingReminders, withRecord } from '../drafts/drafts';
import { asParticipants } from '../drafts/readRecord';
import { duplicateOf, withSimilar } from '../drafts/similar';
import { eventView } from '../words/eventView';

type Request = ChatDeliveryActionRequest;

export function actOnCard(
  service: Service,
  me: MemberRow,
  row: CardRow,
  request: Request,
): DeliveryActionReply {
  if (!isOpen(row.entry)) return { result: 'expired' };
  const { saved } = row.memo;
  // For a card that was saved without asking, 'reject' means undo. This has to stand before the
  // refusal below, which turns down the other actions.
  if (saved && request.action === 'reject') return undoSaved(service, me, row, saved);
  if (saved) throw new Refusal(400, 'Это уже записано — поправь саму запись');
  // Returns before a desk is taken, so the card itself isn't rewritten here.
  if (request.action === 'edit') {
    return { result: 'editing', clarificationId: askWhatToChange(service, me, row).id };
  }

  // Pressing something on the card ends a pending correction in words.
  dropQuestionAbout(service, me, row.id);
  const desk = deskOf(service, me, row);
  const reply = carryOut(desk, request);
  // Must come after `carryOut`, since it stores what the action left on the desk. `card` is
  // undefined in the reply once nothing on it is open.
  const card = desk.putAway();
  return { ...reply, card };
}

type Desk = ReturnType<typeof deskOf>;

/** The working copy of a card during one action. */
function deskOf(service: Service, me: MemberRow, row: CardRow) {
  // The clone keeps the pushes to these lists out of the stored row. The empty lists come first,
  // so that the lists of an earlier action win over them.
  const memo = { accepted: [], rejected: [], added: [], ...structuredClone(row.memo) };
  const { accepted, rejected }: Record<'accepted' | 'rejected', CardRecord[]> = memo;
  let card = row.entry.payload;

  return {
    service,
    me,
    memo,
    // A function, because `card` is replaced on every change: a plain property would go on showing
    // the first payload.
    card: () => card,
    change(record: CardRecord) {
      // The search for similar records runs last, on the card that already has the change in it.
      card = withSimilar(service, me, shownToDoers(me, withRecord(card, record)));
    },
    // Moves a record by its `recordIndex`, not by its position: after 1 of 0, 1, 2 is decided, 0
    // and 2 remain under their old numbers. The array is replaced and not cut, so a loop over the
    // former `card().records` still reaches each record.
    decide(record: CardRecord, verdict: 'accepted' | 'rejected') {
      (verdict === 'accepted' ? accepted : rejected).push(record);
      const records = card.records.filter((one) => one.recordIndex !== record.recordIndex);
      card = { ...card, records };
    },
    isDecided: (index: number) =>
      [...accepted, ...rejected].some(({ recordIndex }) => recordIndex === index),
    /**
     * Saves the card, and returns it if it is still open. A decided card lists the accepted records
     * first.
     */
    putAway() {
      if (card.records.length > 0) {
        putEntry(service, { ...row, entry: { ...row.entry, payload: card }, memo });
        return card;
      }
      // One accepted record is enough for DONE: two accepted and one rejected give DONE with {
      // accepted: 2, rejected: 1 }. With none accepted the card is CANCELED.
      const isAdded = accepted.length > 0;
      const entry: CardRow['entry'] = {
        ...row.entry,
        payload: { ...card, records: [...accepted, ...rejected] },
        status: isAdded ? 'DONE' : 'CANCELED',
        resolution: { accepted: accepted.length, rejected: rejected.length },
      };
      putEntry(service, { ...row, entry, memo });
      setMessageStatus(service, card.messageId, isAdded ? 'CONFIRMED' : 'REJECTED');
      return undefined;
    },
  };
}

function carryOut(desk: Desk, request: Request): DeliveryActionReply {
  const { action, recordIndex } = request;
  if (action === 'confirm') {
    // Stays in the stored memo, so that an answer in a later request knows that adding was under
    // way.
    desk.memo.adding = true;
    return addAll(desk, request.force ? recordIndex : undefined);
  }
  // Without an index only 'reject' is possible. It covers the records still open; those accepted
  // earlier stay accepted, and the card then ends as DONE.
  if (recordIndex === undefined) {
    if (action !== 'reject') throw new Refusal(400, 'С карточкой так нельзя');
    for (const record of desk.card().records) desk.decide(record, 'rejected');
    return { result: 'rejected' };
  }
  const record = desk.card().records.find((one) => one.recordIndex === recordIndex);
  if (record) return actOnRecord(desk, record, request);
  // A retry: the first response was lost.
  if (desk.isDecided(recordIndex)) return goOn(desk, { result: 'already_done' });
  throw new Refusal(404, 'Такой записи на карточке нет');
}

function actOnRecord(desk: Desk, record: CardRecord, request: Request): DeliveryActionReply {
  const { service, me } = desk;
  switch (request.action) {
    case 'skip':
    case 'reject':
      desk.decide(record, 'rejected');
      return goOn(desk, { result: 'rejected' });
    case 'who': {
      // `all` wins over a list of ids.
      const people = request.all
        ? service.store.members.ofFamily(me.familyId)
        : relativesAmong(service, me, request.memberIds ?? []);
      desk.change({ ...record, ...asParticipants(people) });
      // The question about a duplicate comes before the one about people, so it has been answered.
      return desk.memo.adding ? addAll(desk, record.recordIndex) : { result: 'editing' };
    }
    case 'move': {
      const event = findRecord(service, me, request.eventId ?? '');
      const moved = replaceRecord(service, me, desk.card(), record, event);
      // Counts as accepted although nothing new was added: the existing event took the record's
      // place, and its id doesn't go into `memo.added`.
      desk.decide(record, 'accepted');
      return { result: 'moved', event: eventView(moved) };
    }
    case 'reminder': {
      const picked = { ...record, reminderOffsetsMin: request.reminderOffsetsMin ?? null };
      desk.change(withFittingReminders(picked, desk.card(), service.now()));
      return { result: 'editing' };
    }
    case 'visibility': {
      // Asks for the visibility that results from card and record together, so the first press
      // turns round what is in force even if the record has no setting of its own.
      const isShared = cardRecordVisibility(desk.card(), record) === 'FAMILY';
      desk.change({ ...record, visibility: isShared ? 'PRIVATE' : 'FAMILY' });
      return { result: 'visibility' };
    }
    case 'fill': {
      const people = relativesAmong(service, me, request.record?.participantIds ?? []);
      // The order matters: the form's fields replace the record's, and the people found by
      // `relativesAmong` replace the ids that the form sent.
      const filled = { ...record, ...request.record, ...asParticipants(people) };
      // The form has no days: «отпуск с 1 по 14 июля» still lasts for two weeks.
      if (!record.hasExplicitTime && !filled.hasExplicitTime) {
        // Applies while neither side has an hour. Once the form brings one, its own duration
        // counts.
        filled.durationMin = record.durationMin;
      }
      desk.change(withChanges(record, filled, desk.card()));
      return { result: 'editing' };
    }
    default:
      throw new Refusal(400, 'С карточкой так нельзя');
  }
}

/**
 * Resumes adding only after "add" was pressed and while something is open. When the last record
 * has just been rejected, the given reply goes out.
 */
const goOn = (desk: Desk, otherwise: DeliveryActionReply) =>
  desk.memo.adding && desk.card().records.length > 0 ? addAll(desk) : otherwise;

/** Adds the records one by one, until one of them raises a question. */
function addAll(desk: Desk, forcedIndex?: number): DeliveryActionReply {
  const { service, me } = desk;
  // If record 1 of 0, 1, 2 raises a question, 0 is already stored and off the card, while 1 and 2
  // stay on it, so the next call starts at 1 and stores nothing twice.
  for (const record of desk.card().records) {
    const question = questionAbout(desk, record, record.recordIndex === forcedIndex);
    if (question) return question;
    const visibility = cardRecordVisibility(desk.card(), record);
    const { id } =
      record.recordType === 'NOTE'
        ? addNote(service, me, record.title, visibility)
        : saveRecord(service, me, desk.card(), record);
    // Must happen before the next record is looked at, because `questionAbout` uses these ids to
    // tell the card's own records from real duplicates.
    desk.memo.added.push(id);
    desk.decide(record, 'accepted');
  }
  return { result: 'confirmed' };
}

/** «Забрать детей» names the children, but not who is to fetch them. */
const ABOUT_CHILDREN = /реб[её]н|дет(?:и|ей|ям)/i;

/**
 * Returns null when the record can be stored at once. The duplicate comes first, the people
 * second, and `actOnRecord` relies on that order.
 */
function questionAbout(
  { service, me, card, memo }: Desk,
  record: CardRecord,
  isForced: boolean,
): DeliveryActionReply | null {
  const { recordIndex } = record;
  // Forcing skips only the duplicate: the question about people may still follow.
  const twin = !isForced && duplicateOf(service, me, record, card().timezone);
  // Pills at 8 and at 21 are on the same card.
  if (twin && !memo.added.includes(twin.id)) {
    const { title, startsAt, allDay } = twin;
    const duplicate = { recordIndex, title, startsAt, hasExplicitTime: !allDay };
    return { result: 'duplicate_found', duplicate };
  }
  const isForNobody = record.recordType !== 'NOTE' && record.participantIds.length === 0;
  if (!isForNobody || !ABOUT_CHILDREN.test(record.title)) return null;
  const options = service.store.members
    .ofFamily(me.familyId)
    .slice(0, PARTICIPANTS_LIMIT)
    .map(({ id, profile }) => ({ memberId: id, displayName: profile.displayName }));
  // The record in question is still on the card, so it counts as open too.
  const participantsQuestion = { recordIndex, options, openRecords: card().records.length };
  return { result: 'participants_asked', participantsQuestion };
}
