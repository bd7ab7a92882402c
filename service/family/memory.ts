/*
 * Stores what a family tells the assistant to remember, and serves it through the memory routes.
 * Reading goes through the visibility rules, and a change first finds the item as the asker sees
 * it, then passes its checks, and only then writes the row.
 */
import type { z } from 'zod';
import { MEMORY_LIST_LIMIT } from '@/contracts/constants';
import {
  createFamilyMemoryRequestSchema,
  listFamilyMemoryResponseSchema,
  type MemoryItem,
  updateFamilyMemoryRequestSchema,
} from '@/contracts/memory';
import type { Endpoints } from '../endpoints';
import { relativeOf } from '../members/relatives';
import { canSee, refuseHiding, seenBy } from '../members/visibility';
import { Refusal } from '../store/refusal';
import { refuseOverwriting } from '../store/refuseOverwriting';
import type { MemberRow } from '../store/rows';
import { newId } from '../store/secrets';
import type { Service } from '../store/service';

/**
 * The fields set here come after the spread, so a request can't choose its own author, family or
 * source. Without a visibility, the author's default applies.
 */
export function remember(
  { store, now }: Service,
  me: MemberRow,
  item: z.output<typeof createFamilyMemoryRequestSchema>,
  source: MemoryItem['source'],
) {
  const createdAt = now().toISOString();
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

  // A hidden item is refused in the words for a forgotten one, so the answer doesn't betray that
  // it exists.
  const itemOf = (me: MemberRow, id: string) =>
    seenBy(me, store.memory.get(id), 'Этого в памяти уже нет');

  member('GET /memory', { reply: listFamilyMemoryResponseSchema }, ({ me }) => {
    // Filtering comes before the cut: otherwise other members' private items would use up places
    // in this list.
    const items = store.memory.ofFamily(me.familyId).filter((item) => canSee(me, item));
    return { items: items.slice(-MEMORY_LIST_LIMIT) };
  });

  member('POST /memory', { body: createFamilyMemoryRequestSchema }, ({ me, body }) => {
    // Called for its refusal alone, when the subject isn't in the family.
    if (body.subjectMemberId) relativeOf(service, me, body.subjectMemberId);
    remember(service, me, body, 'TOLD');
  });

  member('PATCH /memory/:itemId', { body: updateFamilyMemoryRequestSchema }, (call) => {
    const { me, part, now } = call;
    // `replaces` serves only the overwriting check and must not end up in the stored row.
    const { replaces, ...body } = call.body;
    const item = itemOf(me, part('itemId'));
    refuseOverwriting(item.text, { text: body.text, replaces });
    refuseHiding(me, item, body);
    if (body.label && item.kind === 'FACT') throw new Refusal(400, 'У сведения нет имени');
    if (body.subjectMemberId) relativeOf(service, me, body.subjectMemberId);
    store.memory.put({ ...item, ...body, updatedAt: now.toISOString() });
  });

  // Whoever sees an item may delete it, not just its author.
  member('DELETE /memory/:itemId', {}, ({ me, part }) =>
    store.memory.remove(itemOf(me, part('itemId')).id),
  );
}
