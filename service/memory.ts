/*
 * Keeps a family's memory items and serves them for listing, adding, editing and deleting. New
 * items go through remember, which takes family and author from the member who calls. Edits and
 * deletions first go through own, which answers with the same 404 whether an item is missing,
 * hidden or another family's.
 */
import { MEMORY_LIST_LIMIT } from '@/contracts/constants';
import {
  type CreateFamilyMemoryRequest,
  createFamilyMemoryRequestSchema,
  listFamilyMemoryResponseSchema,
  type MemoryItem,
  updateFamilyMemoryRequestSchema,
} from '@/contracts/memory';
import type { Endpoints } from './endpoints';
import { canSee } from './records';
import { Refusal } from './refusal';
import type { MemberRow } from './rows';
import { newId } from './secrets';
import type { Service } from './service';

export function remember(
  { store, now }: Service,
  me: MemberRow,
  item: CreateFamilyMemoryRequest,
  source: MemoryItem['source'],
) {
  const createdAt = now().toISOString();
  // The item is spread first, so the fields below win over its own. Without a visibility, it gets
  // the member's default.
  return store.memory.put({
    ...item,
    id: newId(),
    familyId: me.familyId,
    authorMemberId: me.id,
    visibility: item.visibility ?? me.profile.defaultRecordVisibility,
    source,
    createdAt,
    updatedAt: createdAt,
  });
}

export function memoryEndpoints(service: Service, { member }: Endpoints) {
  const { store } = service;

  // Whatever canSee lets through may be edited and deleted, not just what the member wrote.
  const own = (me: MemberRow, id: string) => {
    const item = store.memory.get(id);
    if (item?.familyId === me.familyId && canSee(me, item)) return item;
    throw new Refusal(404, 'Этого в памяти уже нет');
  };

  member('GET /memory', { reply: listFamilyMemoryResponseSchema }, ({ me }) => {
    const items = store.memory.ofFamily(me.familyId).filter((item) => canSee(me, item));
    // Filtered before the cut, so hidden items take up no places. The end of the list is kept.
    return { items: items.slice(-MEMORY_LIST_LIMIT) };
  });

  member('POST /memory', { body: createFamilyMemoryRequestSchema }, ({ me, body }) => {
    remember(service, me, body, 'TOLD');
  });

  member('PATCH /memory/:itemId', { body: updateFamilyMemoryRequestSchema }, (call) => {
    const { me, body, part, now } = call;
    store.memory.put({ ...own(me, part('itemId')), ...body, updatedAt: now.toISOString() });
  });

  member('DELETE /memory/:itemId', {}, ({ me, part }) =>
    store.memory.remove(own(me, part('itemId')).id),
  );
}
