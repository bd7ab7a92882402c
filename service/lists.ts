/*
 * Keeps a family's shopping list and notes in the store and serves them to the family's members.
 * Handlers for whole lists first compare the family in the path with the member's own, while those
 * for a single row fetch it through `own`, which tests the row itself. Reads pass through `canSee`
 * and are cut to a fixed number of rows. `addPurchase` and `addNote` take the service and the
 * member as arguments, so they also work outside a request. Changes are written by putting a
 * merged copy of the whole row under its old id.
 */
import { NOTES_LIST_LIMIT, PURCHASES_LIST_LIMIT } from '@/contracts/constants';
import {
  type CreatePurchaseRequest,
  clearBoughtPurchasesResponseSchema,
  createNoteRequestSchema,
  createPurchasesBatchRequestSchema,
  createPurchasesBatchResponseSchema,
  listNotesResponseSchema,
  listPurchasesResponseSchema,
  type Purchase,
  updateNoteRequestSchema,
  updatePurchaseRequestSchema,
} from '@/contracts/lists';
import { FAMILY, ownFamily } from './calendar';
import type { Endpoints } from './endpoints';
import { canSee } from './records';
import { Refusal } from './refusal';
import type { MemberRow, NoteRow, PurchaseRow } from './rows';
import { newId } from './secrets';
import type { Service } from './service';

/**
 * Lower-casing comes before the replacement, so a capital Ё is covered too: ' Ёлка ' and 'елка'
 * both become 'елка'. Spaces inside a title still count.
 */
const normal = (title: string) => title.trim().toLowerCase().replaceAll('ё', 'е');

/** What is still to be bought under the same name stands on the list once. */
export function addPurchase(
  service: Service,
  me: MemberRow,
  { title, details, visibility }: CreatePurchaseRequest,
  eventId: string | null = null,
): { purchase: PurchaseRow; alreadyListed: boolean } {
  const { store, now } = service;
  // Bought rows don't match, so something bought last week can be listed again. A match that the
  // member can't see is passed over, and they get a row of their own.
  const listed = store.purchases
    .ofFamily(me.familyId)
    .find((one) => !one.boughtAt && normal(one.title) === normal(title) && canSee(me, one));
  // The listed row is returned as it stands: the new details, visibility and `eventId` are
  // dropped.
  if (listed) return { purchase: listed, alreadyListed: true };
  const purchase = store.purchases.put({
    id: newId(),
    familyId: me.familyId,
    title,
    details: details || null,
    boughtAt: null,
    authorMemberId: me.id,
    visibility: visibility ?? me.profile.defaultRecordVisibility,
    createdAt: now().toISOString(),
    eventId,
  });
  return { purchase, alreadyListed: false };
}

export function addNote(
  { store, now }: Service,
  me: MemberRow,
  text: string,
  visibility = me.profile.defaultRecordVisibility,
): NoteRow {
  return store.notes.put({
    id: newId(),
    familyId: me.familyId,
    text,
    authorMemberId: me.id,
    visibility,
    pinnedAt: null,
    createdAt: now().toISOString(),
  });
}

export function listsEndpoints(service: Service, { member }: Endpoints) {
  const { store } = service;

  const withRecord = (row: PurchaseRow): Purchase => {
    const event = row.eventId ? store.events.get(row.eventId) : undefined;
    const forRecord = event && { ...event, eventId: event.id, allDay: event.allDay ?? false };
    return { ...row, forRecord: forRecord ?? null };
  };

  // A missing row, one of another family and one hidden from the member all end in the same 404,
  // so the answer doesn't tell which it was. Call it before any change to a single row.
  const own = <Row extends PurchaseRow | NoteRow>(me: MemberRow, row: Row | undefined): Row => {
    if (row?.familyId === me.familyId && canSee(me, row)) return row;
    throw new Refusal(404, 'Этого в списке уже нет');
  };

  member(`GET ${FAMILY}/purchases`, { reply: listPurchasesResponseSchema }, ({ me, part }) => {
    const rows = store.purchases.ofFamily(ownFamily(me, part)).filter((row) => canSee(me, row));
    // A negative start counts from the end, so the last rows in the store's order stay and the
    // earlier ones are left out.
    return { purchases: rows.slice(-PURCHASES_LIST_LIMIT).map(withRecord) };
  });

  member(
    `POST ${FAMILY}/purchases/batch`,
    { body: createPurchasesBatchRequestSchema, reply: createPurchasesBatchResponseSchema },
    ({ me, body, part }) => {
      ownFamily(me, part);
      // Items are added one after another, so a later one is compared with those before it: 'Milk'
      // and 'milk ' in one batch give one row, returned twice, the second time as already listed.
      const results = body.items.map((item) => {
        const { purchase, alreadyListed } = addPurchase(service, me, item);
        // Spreading `false` adds nothing, so a new purchase has no `alreadyListed` field at all.
        return { ...withRecord(purchase), ...(alreadyListed && { alreadyListed }) };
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
      // `filter` has already made a separate array, so removing rows neither disturbs this loop
      // nor changes the count returned below.
      for (const { id } of bought) store.purchases.remove(id);
      return { removed: bought.length };
    },
  );

  member(
    `PATCH ${FAMILY}/purchases/:purchaseId`,
    { body: updatePurchaseRequestSchema },
    ({ me, body: { bought, ...fields }, part, now }) => {
      const row = own(me, store.purchases.get(part('purchaseId')));
      // Marking a bought purchase as bought again keeps the first time.
      const boughtAt = bought ? (row.boughtAt ?? now.toISOString()) : null;
      // `bought` isn't a field of the row, so it is split off from the rest. Left out of the
      // request, it leaves `boughtAt` alone; sent as false, it clears it.
      store.purchases.put({ ...row, ...fields, ...(bought !== undefined && { boughtAt }) });
    },
  );

  member(`DELETE ${FAMILY}/purchases/:purchaseId`, {}, ({ me, part }) =>
    store.purchases.remove(own(me, store.purchases.get(part('purchaseId'))).id),
  );

  member(`GET ${FAMILY}/notes`, { reply: listNotesResponseSchema }, ({ me, part }) => {
    const notes = store.notes.ofFamily(ownFamily(me, part)).filter((row) => canSee(me, row));
    return { notes: notes.slice(-NOTES_LIST_LIMIT) };
  });

  member(`POST ${FAMILY}/notes`, { body: createNoteRequestSchema }, ({ me, body, part }) => {
    ownFamily(me, part);
    addNote(service, me, body.text, body.visibility);
  });

  member(
    `PATCH ${FAMILY}/notes/:noteId`,
    { body: updateNoteRequestSchema },
    ({ me, body: { pinned, ...fields }, part, now }) => {
      const row = own(me, store.notes.get(part('noteId')));
      // Pinned again, it keeps its old place.
      const pinnedAt = pinned ? (row.pinnedAt ?? now.toISOString()) : null;
      // An edit of the text alone has no `pinned`, and must not unpin the note.
      store.notes.put({ ...row, ...fields, ...(pinned !== undefined && { pinnedAt }) });
    },
  );

  member(`DELETE ${FAMILY}/notes/:noteId`, {}, ({ me, part }) =>
    store.notes.remove(own(me, store.notes.get(part('noteId'))).id),
  );
}
