/*
 * Keeps a family's shopping list: adds purchases without repeating open ones, and serves reading,
 * changing, deleting and clearing away what is bought. `addPurchase` asks `listedPurchase` for a
 * duplicate before it stores a row, and the batch endpoint calls it for one item after another.
 * Replies pass through `withRecord`, which attaches the calendar event that a purchase belongs to,
 * as far as the member may see it. Single rows are looked up through `purchaseOf` before they are
 * changed or removed.
 */
import { PURCHASES_LIST_LIMIT } from '@/contracts/constants';
import {
  type CreatePurchaseRequest,
  clearBoughtPurchasesResponseSchema,
  createPurchasesBatchRequestSchema,
  createPurchasesBatchResponseSchema,
  listPurchasesResponseSchema,
  type Purchase,
  updatePurchaseRequestSchema,
} from '@/contracts/lists';
import { isSameName } from '@/contracts/rules/nameKey';
import type { Endpoints } from '../endpoints';
import { FAMILY, ownFamily } from '../members/relatives';
import { canSee, refuseHiding, seenBy } from '../members/visibility';
import type { MemberRow, PurchaseRow } from '../store/rows';
import { newId } from '../store/secrets';
import type { Service } from '../store/service';
import { withinLimit } from '../store/withinLimit';

/** The open purchase that a new one of this name would duplicate. */
export const listedPurchase = (
  { store }: Service,
  me: MemberRow,
  { title, visibility }: Pick<PurchaseRow, 'title' | 'visibility'>,
) =>
  store.purchases
    .ofFamily(me.familyId)
    .filter((one) => !one.boughtAt && isSameName(one.title, title))
    // A private purchase isn't on the family's list.
    .find((one) => one.visibility === 'FAMILY' || (visibility === 'PRIVATE' && canSee(me, one)));

/** Adds a purchase, unless an open one of the same name is already on the list. */
export function addPurchase(
  service: Service,
  me: MemberRow,
  { title, details, visibility }: CreatePurchaseRequest,
  eventId: string | null = null,
): { purchase: PurchaseRow; alreadyListed: boolean } {
  const { store, now } = service;
  // Settled before the search, because visibility decides what counts as a duplicate: a new family
  // purchase ignores even the member's own private one of that name, while a new private one
  // matches either.
  const shownTo = visibility ?? me.profile.defaultRecordVisibility;
  const listed = listedPurchase(service, me, { title, visibility: shownTo });
  // Nothing is written here, so the new details and `eventId` are dropped in favour of the listed
  // row.
  if (listed) return { purchase: listed, alreadyListed: true };
  const purchase = store.purchases.put({
    id: newId(),
    familyId: me.familyId,
    title,
    details: details || null,
    boughtAt: null,
    authorMemberId: me.id,
    visibility: shownTo,
    createdAt: now().toISOString(),
    eventId,
  });
  return { purchase, alreadyListed: false };
}

export function purchasesEndpoints(service: Service, { member }: Endpoints) {
  const { store } = service;

  // `member` is needed because a purchase may be visible to somebody who can't see its event. They
  // get the purchase with `forRecord` null, just as when the event is gone.
  const withRecord = (me: MemberRow, row: PurchaseRow): Purchase => {
    const event = row.eventId ? store.events.get(row.eventId) : undefined;
    if (!event || !canSee(me, event)) return { ...row, forRecord: null };
    return { ...row, forRecord: { ...event, eventId: event.id, allDay: event.allDay ?? false } };
  };

  const purchaseOf = (me: MemberRow, id: string) =>
    seenBy(me, store.purchases.get(id), 'Этой покупки в списке уже нет');

  member(`GET ${FAMILY}/purchases`, { reply: listPurchasesResponseSchema }, ({ me, part }) => {
    const rows = store.purchases.ofFamily(ownFamily(me, part)).filter((row) => canSee(me, row));
    // Earliest bought first, as these are the ones to leave out of a long list. `filter` returns a
    // new array, so sorting it doesn't reorder `rows`.
    const bought = rows
      .filter(({ boughtAt }) => boughtAt)
      .sort((a, b) => Date.parse(a.boughtAt ?? '') - Date.parse(b.boughtAt ?? ''));
    const listed = withinLimit(rows, PURCHASES_LIST_LIMIT, bought);
    return { purchases: listed.map((row) => withRecord(me, row)) };
  });

  member(
    `POST ${FAMILY}/purchases/batch`,
    { body: createPurchasesBatchRequestSchema, reply: createPurchasesBatchResponseSchema },
    ({ me, body, part }) => {
      ownFamily(me, part);
      // Items of one batch are also compared with each other, since each is stored before the next
      // is looked up.
      const results = body.items.map((item) => {
        const { purchase, alreadyListed } = addPurchase(service, me, item);
        return { ...withRecord(me, purchase), ...(alreadyListed && { alreadyListed }) };
      });
      return { results };
    },
  );

  member(
    `DELETE ${FAMILY}/purchases/bought`,
    { reply: clearBoughtPurchasesResponseSchema },
    ({ me, part }) => {
      const bought = store.purchases
        .ofFamily(ownFamily(me, part))
        .filter((row) => row.boughtAt && canSee(me, row));
      // Bought purchases that are hidden from this member stay, and aren't counted in the reply
      // either.
      for (const { id } of bought) store.purchases.remove(id);
      return { removed: bought.length };
    },
  );

  member(
    `PATCH ${FAMILY}/purchases/:purchaseId`,
    { body: updatePurchaseRequestSchema },
    ({ me, body: { bought, ...fields }, part, now }) => {
      const row = purchaseOf(me, part('purchaseId'));
      refuseHiding(me, row, fields);
      const boughtAt = bought ? (row.boughtAt ?? now.toISOString()) : null;
      // Three cases: true sets the time or keeps an earlier one, false clears it, and a request
      // without `bought` leaves it as it was. The copy also lets the `delete` below work without
      // touching the stored row.
      const next = { ...row, ...fields, ...(bought !== undefined && { boughtAt }) };
      // From now on, it is its author who decides, and not the record.
      if (fields.visibility) delete next.isHiddenWithRecord;
      store.purchases.put(next);
    },
  );

  member(`DELETE ${FAMILY}/purchases/:purchaseId`, {}, ({ me, part }) =>
    store.purchases.remove(purchaseOf(me, part('purchaseId')).id),
  );
}
