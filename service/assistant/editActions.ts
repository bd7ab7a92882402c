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
import type { Service } from '../service';
import { eventView } from './eventView';

export type OfferRow = ChatRow & { entry: Extract<ChatAssistantEntry, { type: 'edit_offer' }> };
type Resolution = NonNullable<EditOfferPayload['resolution']>;
type Item = { eventId: string; newStartsAt?: string };
/** The records before the edit, and their moments of change right after it. */
type Memo = { before?: EventRow[]; changedAt?: Record<string, string> };

function patchOf(offer: EditOfferPayload, { newStartsAt }: Item, row: EventRow): EventPatch {
  switch (offer.operation) {
    case 'RESCHEDULE': {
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

export function actOnOffer(
  service: Service,
  me: MemberRow,
  row: OfferRow,
  { action, eventId, scope }: ChatDeliveryActionRequest,
): DeliveryActionReply {
  const { store, now } = service;
  const { entry } = row;
  const offer = entry.payload;
  const isOpen = entry.status === 'PENDING' || entry.status === 'SHOWN';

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
    const before: EventRow[] = [];
    const after: EventRow[] = [];
    let seriesCount = 0;
    for (const item of items) {
      const event = store.events.get(item.eventId);
      if (event?.status !== 'CONFIRMED') continue;
      before.push(event);
      if (offer.operation === 'CANCEL') {
        const { event: cancelled, laterCount } = cancelRecord(service, me, event, scope);
        seriesCount += laterCount;
        after.push(cancelled);
      } else {
        const patch = { ...patchOf(offer, item, event), ...(scope && { seriesScope: scope }) };
        after.push(editRecord(service, me, event, patch));
      }
    }
    const counts = { appliedCount: after.length, skippedCount: items.length - after.length };
    const changedAt = Object.fromEntries(after.map(({ id, updatedAt }) => [id, updatedAt]));
    const one = offer.bulk ? { appliedEventIds: after.map(({ id }) => id) } : { eventId };
    close(
      { outcome: 'applied', ...one, ...(scope && { scope }), ...counts },
      { before, changedAt },
    );
    return {
      result: 'applied',
      ...counts,
      events: after.slice(0, 10).map(eventView),
      ...(scope === 'series' &&
        offer.operation === 'CANCEL' && { seriesCancelledCount: seriesCount }),
    };
  };

  switch (action) {
    case 'edit_apply': {
      const candidate = offer.candidates.find((one) => one.eventId === eventId);
      if (!candidate) throw new Refusal(404, 'Этой записи в предложении нет');
      return isOpen ? apply([candidate]) : { result: 'expired' };
    }
    case 'edit_apply_all':
      return isOpen ? apply(offer.bulk?.items ?? offer.candidates) : { result: 'expired' };
    case 'edit_dismiss':
      if (!isOpen) return { result: 'expired' };
      close({ outcome: 'dismissed' });
      return { result: 'dismissed' };
    case 'edit_undo': {
      const { before = [], changedAt = {} }: Memo = row.memo;
      const untouched = before.every(({ id }) => store.events.get(id)?.updatedAt === changedAt[id]);
      const canUndo = before.length > 0 && untouched && undoAvailable(entry.createdAt, [], now());
      close(
        { ...offer.resolution, outcome: canUndo ? 'undone' : 'stale' },
        canUndo ? {} : row.memo,
      );
      if (!canUndo) return { result: 'expired' };
      for (const event of before) store.events.put({ ...event, updatedAt: now().toISOString() });
      return { result: 'undone' };
    }
    default:
      throw new Refusal(400, 'С этим предложением так нельзя');
  }
}
