import type { MemoryItem, UpdateFamilyMemoryRequest } from '@/contracts/memory';
import { api } from '../api';
import type { Asker } from '../cache/askOnce';
import { FAMILY_MEMORY_KEY } from '../cache/keys';
import { kindsChangedBy } from '../cache/kinds';
import { useChange } from '../cache/useChange';
import { useDeedList } from '../records/useDeedList';
import { useMe } from '../session/useMe';

const MEMORY = {
  kind: FAMILY_MEMORY_KEY,
  fetch: async ({ token }: Asker) => (await api.listMemory(token)).items,
} as const;

/** In the service's order. */
export const useFamilyMemory = () => useDeedList(MEMORY);

const CHANGED = {
  refresh: kindsChangedBy('memory'),
  unsaved: 'Память семьи не изменилась',
} as const;

const TOLD = ['kind', 'label', 'text', 'subjectMemberId', 'visibility'] as const;
export type NewMemory = Pick<MemoryItem, (typeof TOLD)[number]>;

/** `form`: the sheet's own name, which stays when it is closed over its words and opened again. */
export function useCreateMemory(form: string) {
  const { memberId } = useMe();
  return useChange({
    ...CHANGED,
    send: ({ token }, told: NewMemory): Promise<unknown> => api.createMemory(token, told),
    once: {
      ...MEMORY,
      form,
      tracesOf: (items, told) =>
        items.filter(
          (item) =>
            item.authorMemberId === memberId && TOLD.every((field) => item[field] === told[field]),
        ),
      // An edit can't change the kind.
      async correct({ token }, { id }, told) {
        await api.deleteMemory(token, id);
        return api.createMemory(token, told);
      },
    },
  });
}

export const useUpdateMemory = () =>
  useChange({
    ...CHANGED,
    send: ({ token }, { id, patch }: { id: string; patch: UpdateFamilyMemoryRequest }) =>
      api.updateMemory(token, id, patch),
    idOf: ({ id }) => id,
    apply: (item: MemoryItem, { patch }) => ({ ...item, ...patch }),
  });

export const useDeleteMemory = () =>
  useChange({
    ...CHANGED,
    send: ({ token }, id: string) => api.deleteMemory(token, id),
    idOf: (id) => id,
    apply: () => null,
  });
