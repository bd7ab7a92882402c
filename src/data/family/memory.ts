/*
 * Reads, adds, corrects and deletes the family's memory items. `MEMORY` is the one description of
 * how the list is fetched, shared by the list hook and by the checks that follow an uncertain
 * answer. A new item is recognised by its author and content, since its id is not known yet;
 * corrections and deletions go by id.
 */
import { MEMORY_TEXT_LIMIT } from '@/contracts/constants';
import type { MemoryItem, UpdateFamilyMemoryRequest } from '@/contracts/memory';
import { api } from '../api';
import { FAMILY_MEMORY_KEY } from '../cache/keys';
import { kindsChangedBy } from '../cache/kinds';
import { holds, type Requester } from '../cache/sendOnce';
import { mergeAgain, saveSharedText, type TypedText, withOthersLines } from '../records/sharedText';
import { lookUp, useFamilyList } from '../records/useFamilyList';
import { whetherUnlisted } from '../records/whetherGone';
import { useMe } from '../session/useMe';
import { useChange } from '../sync/useChange';

const MEMORY = {
  kind: FAMILY_MEMORY_KEY,
  fetch: async ({ token }: Requester) => (await api.listMemory(token)).items,
} as const;

/** In the service's order. */
export const useFamilyMemory = () => useFamilyList(MEMORY);

const CHANGED = {
  refresh: kindsChangedBy('memory'),
  unsaved: 'Память семьи не изменилась',
} as const;

export type NewMemory = Pick<
  MemoryItem,
  'kind' | 'label' | 'text' | 'subjectMemberId' | 'visibility'
>;

/** What makes two items the same. The same words about another member are another item. */
const subjectOf = ({ kind, label, text, subjectMemberId }: NewMemory) =>
  JSON.stringify([kind, label, text, subjectMemberId]);

/** `place` identifies what is being written, however often its sheet is opened. */
export function useCreateMemory(place?: string) {
  const { memberId } = useMe();
  return useChange({
    ...CHANGED,
    send: ({ token }, told: NewMemory): Promise<unknown> => api.createMemory(token, told),
    once: {
      ...MEMORY,
      subjectOf,
      // An equal item by another member is no trace of this request, so the author has to match,
      // too.
      tracesOf: (items, told) =>
        items.filter(
          (item) => item.authorMemberId === memberId && subjectOf(item) === subjectOf(told),
        ),
      place,
      isSecret: ({ visibility }) => visibility === 'PRIVATE',
      // Visibility is not part of the subject, so a repeated send may find its item stored with
      // another one. Sent as FAMILY and then as PRIVATE, it stays one item and only this field is
      // updated.
      update: ({ token }, { id }, { visibility }) => api.updateMemory(token, id, { visibility }),
    },
  });
}

type Correction = {
  id: string;
  patch: UpdateFamilyMemoryRequest;
  over: TypedText['over'];
};

/**
 * Predicts the item after the correction. The screen shows this prediction, and `look` compares
 * the stored item with it, so both follow the same merging of lines.
 */
const corrected = (item: MemoryItem, { patch, over }: Correction): MemoryItem => ({
  ...item,
  ...patch,
  text: patch.text ? withOthersLines({ text: patch.text, over }, item.text) : item.text,
});

export function useUpdateMemory() {
  return useChange({
    ...CHANGED,
    async send(by, { id, patch, over }: Correction) {
      const { text } = patch;
      // Without a new text there is nothing to merge, so the patch goes out as it is.
      if (text === undefined) return api.updateMemory(by.token, id, patch);
      const typed = { text, over };
      // The stored text is looked up inside the callback, so each run merges with the text as it
      // is then and not with an earlier copy.
      return mergeAgain(async () =>
        saveSharedText(typed, {
          stored: (await lookUp(MEMORY, by, id))?.text,
          limit: MEMORY_TEXT_LIMIT,
          send: (merged, replaces) =>
            api.updateMemory(by.token, id, { ...patch, text: merged, replaces }),
        }),
      );
    },
    async look(by, correction) {
      const item = await lookUp(MEMORY, by, correction.id);
      // Finding the item is not enough, because it exists without the correction as well. Null
      // means that the change can't be seen in it.
      return item && holds(item, corrected(item, correction)) ? item : null;
    },
    idOf: ({ id }) => id,
    apply: corrected,
  });
}

export const useDeleteMemory = () =>
  useChange({
    ...CHANGED,
    send: ({ token }, id: string) => api.deleteMemory(token, id),
    // A deletion leaves nothing to find, so it is judged by the absence of the id from a newly
    // fetched list.
    look: async (by, id) => whetherUnlisted(await MEMORY.fetch(by), id),
    idOf: (id) => id,
    apply: () => null,
  });
