import type { EventRow, PurchaseRow } from '../store/rows';
import type { Service } from '../store/service';

// «Торт» on everybody's list would give away «Праздник Лёвы», which only its author can see. So
// whoever hides a record hides their purchases for it as well.

/**
 * The purchase, hidden together with its record or shown with it again. One that was a secret of
 * its own stays one, and somebody else's is theirs to hide.
 */
export function likeItsRecord({ store }: Service, purchase: PurchaseRow): PurchaseRow {
  const record = store.events.get(purchase.eventId ?? '');
  const isHidden = record?.visibility === 'PRIVATE' && record.authorId === purchase.authorMemberId;
  if (isHidden && purchase.visibility === 'FAMILY') {
    return { ...purchase, visibility: 'PRIVATE', isHiddenWithRecord: true };
  }
  return record?.visibility === 'FAMILY' && purchase.isHiddenWithRecord
    ? { ...purchase, visibility: 'FAMILY', isHiddenWithRecord: undefined }
    : purchase;
}

/** Called when the record's visibility has changed. */
export function hideOrShowPurchases(service: Service, { id }: EventRow) {
  const { purchases } = service.store;
  for (const one of purchases.where('eventId', id)) purchases.put(likeItsRecord(service, one));
}
