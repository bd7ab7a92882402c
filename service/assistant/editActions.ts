/*
 * Carries a member's answer to an edit offer through to the records and writes the outcome back to
 * the offer's chat row. actOnOffer picks the action and hands the items to applyOffer, which edits
 * or cancels the records and returns a memo of their earlier rows and new change stamps. That memo
 * is stored with the row, and a later undo compares the stamps before it restores anything. The
 * offer's status and resolution decide which actions are still possible.
 */
import type { EventPatch } from '@/contracts/calendar';
import type { DeliveryActionReply } from '@/contracts/chat/actionReply';
import type { ChatDeliveryActionRequest } from '@/contracts/chat/deliveryActions';
import type { EditOfferPayload } from '@/contracts/chat/editOffers';
import type { ChatAssistantEntry } from '@/contracts/chat/entries';
import { undoAvailable } from '@/contracts/rules/undoWindow';
import { putEntry } from '../chatBook';
import { cancelRecord, editRecord } from '../records';
import { Refusal } from '../refusal';
import type { ChatRow, EventRow, MemberRow } from '../rows';
import { laterOnes } from '../series';
import type { Service } from '../service';
import { canSee } from '../visibility';
import { eventView } from './eventView';

export type OfferRow = ChatRow & { entry: Extract<ChatAssistantEntry, { type: 'edit_offer' }> };
type Resolution = NonNullable<EditOfferPayload['resolution']>;
type Item = { eventId: string; newStartsAt?: string };
/** The records before the edit, and their moments of change right after it. */
type Memo = { before?: EventRow[]; changedAt?: Record<string, string> };

function patchOf(offer: EditOfferPayload, { newStartsAt }: Item, row: EventRow): EventPatch {
  switch (offer.operation) {
    case 'RESCHEDULE': {
      // An item with its own start already has the record's hour in it, so the record's all-day
      // flag stays. With the shared start the flag follows the offer: «в 10» sets hasExplicitTime,
      // so a record that was all-day becomes timed.
      const allDay = newStartsAt ? (row.allDay ?? false) : !offer.hasExplicitTime;
      return { startsAt: newStartsAt ?? offer.newStartsAt, allDay };
    }
    case 'REMINDER':
      return { reminderOffsetsMin: offer.newOffsetsMin ?? [] };
    case 'COMPLETE':
      return { done: true };
    default:
      return { title: offer.changes?.title };
  }
}

const SERIES_COUNTS = {
  CANCEL: 'seriesCancelledCount',
  RESCHEDULE: 'seriesRescheduledCount',
  COMPLETE: 'seriesUpdatedCount',
  REMINDER: 'seriesUpdatedCount',
  UPDATE: 'seriesUpdatedCount',
} as const;

/** Changes the records that are still there, and keeps what an undo needs. */
export function applyOffer(
  service: Service,
  me: MemberRow,
  offer: EditOfferPayload,
  items: Item[],
  scope?: 'one' | 'series',
) {
  const { store } = service;
  const before: EventRow[] = [];
  const applied: EventRow[] = [];
  let seriesCount = 0;
  for (const item of items) {
    const event = store.events.get(item.eventId);
    if (event?.status !== 'CONFIRMED' || !canSee(me, event)) continue;
    const later = scope === 'series' ? laterOnes(service, event) : [];
    // The rows are saved ahead of the edit below, later ones of the series included, because an
    // undo writes them back whole.
    before.push(event, ...later);
    seriesCount += later.length;
    applied.push(
      offer.operation === 'CANCEL'
        ? cancelRecord(service, me, event, scope).event
        : editRecord(service, me, event, { ...patchOf(offer, item, event), seriesScope: scope }),
    );
  }
  // Read after the loop, so the stamps are those the edits left behind; earlier ones would make a
  // record look changed by somebody else.
  const changedAt = Object.fromEntries(
    before.map(({ id }) => [id, store.events.get(id)?.updatedAt ?? '']),
  );
  return { applied, seriesCount, memo: { before, changedAt } satisfies Memo };
}

/** False when it is too late, or somebody has changed a record since. */
function undoOffer(service: Service, me: MemberRow, { entry, memo }: OfferRow): boolean {
  const { store, now } = service;
  const { before = [], changedAt = {} }: Memo = memo;
  // One record with another stamp blocks the undo of the whole offer, so a bulk edit is not taken
  // back in part.
  const isUntouched = before.every(({ id }) => store.events.get(id)?.updatedAt === changedAt[id]);
  // An emptied or absent memo has to be caught by its length, since every() is true for an empty
  // list.
  if (before.length === 0 || !isUntouched || !undoAvailable(entry.createdAt, [], now()))
    return false;
  for (const event of before) {
    // A task that is open again also gives its stars back.
    if (entry.payload.operation === 'COMPLETE') editRecord(service, me, event, { done: false });
    else store.events.put({ ...event, updatedAt: now().toISOString() });
  }
  return true;
}

export function actOnOffer(
  service: Service,
  me: MemberRow,
  row: OfferRow,
  { action, eventId, scope }: ChatDeliveryActionRequest,
): DeliveryActionReply {
  const { entry } = row;
  const offer = entry.payload;
  const isOpen = entry.status === 'PENDING' || entry.status === 'SHOWN';

  // Without a memo argument the stored one is emptied, so dismissing and undoing leave nothing to
  // restore. Undone and stale offers stay DONE; a dismissed one becomes CANCELED.
  const close = (resolution: Resolution, memo: Memo = {}) =>
    putEntry(service, {
      ...row,
      entry: {
        ...entry,
        status: resolution.outcome === 'dismissed' ? 'CANCELED' : 'DONE',
        payload: { ...offer, resolution },
      },
      memo,
    });

  const apply = (items: Item[]): DeliveryActionReply => {
    const { applied, seriesCount, memo } = applyOffer(service, me, offer, items, scope);
    if (applied.length === 0) {
      close({ outcome: 'dismissed' });
      return { result: 'expired', recordsGone: true };
    }
    const counts = { appliedCount: applied.length, skippedCount: items.length - applied.length };
    const what = offer.bulk ? { appliedEventIds: applied.map(({ id }) => id) } : { eventId };
    close({ outcome: 'applied', ...what, ...(scope && { scope }), ...counts }, memo);
    return {
      result: 'applied',
      ...counts,
      events: applied.slice(0, 10).map(eventView),
      ...(scope === 'series' && { [SERIES_COUNTS[offer.operation]]: seriesCount }),
    };
  };

  switch (action) {
    case 'edit_apply': {
      // The item is taken from the stored offer, so its new start is the one that was offered and
      // the request supplies just the id.
      const candidate = offer.candidates.find((one) => one.eventId === eventId);
      if (!candidate) throw new Refusal(404, 'Этой записи в предложении нет');
      return isOpen ? apply([candidate]) : { result: 'expired' };
    }
    case 'edit_apply_all':
      // A bulk offer keeps its full list in bulk.items, while its candidates are the first three.
      return isOpen ? apply(offer.bulk?.items ?? offer.candidates) : { result: 'expired' };
    case 'edit_dismiss':
      if (!isOpen) return { result: 'expired' };
      close({ outcome: 'dismissed' });
      return { result: 'dismissed' };
    case 'edit_undo': {
      // An applied offer is no longer open, so the undo goes by the resolution instead.
      if (offer.resolution?.outcome !== 'applied') return { result: 'expired' };
      const isUndone = undoOffer(service, me, row);
      // Either outcome replaces «applied», so a second undo gets «expired».
      close({ ...offer.resolution, outcome: isUndone ? 'undone' : 'stale' });
      return { result: isUndone ? 'undone' : 'expired' };
    }
    default:
      throw new Refusal(400, 'С этим предложением так нельзя');
  }
}
