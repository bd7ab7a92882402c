import type { EventRow, PurchaseRow } from '../store/rows';
import type { Service } from '../store/service';

// «Торт» on everybody's list would give away «Праздник Лёвы», which only its author can see.

/**
 * The purchase, hidden together with its record or shown with it again. One that was a secret of
 * its own stays one.
 */
export function likeItsRecord({ store }: Service, purchase: PurchaseRow): PurchaseRow {
  const record = purchase.eventId ? store.events.get(purchase.eventId) : undefined;
  if (record?.visibility === 'PRIVATE' && purchase.visibility === 'FAMILY') {
    return { ...purchase, visibility: 'PRIVATE', hiddenById: record.authorId };
  }
  const { hiddenById, ...shown } = purchase;
  return record?.visibility === 'FAMILY' && hiddenById
    ? { ...shown, visibility: 'FAMILY' }
    : purchase;
}

/** Called when the record's visibility has changed. */
export function hideOrShowPurchases(service: Service, { id }: EventRow) {
  const { purchases } = service.store;
  for (const one of purchases.where('eventId', id)) purchases.put(likeItsRecord(service, one));
}
