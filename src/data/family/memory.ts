import type { MemoryItem, UpdateFamilyMemoryRequest } from '@/contracts/memory';
import { api } from '../api';
import { CHAT_HISTORY_KEY, FAMILY_MEMORY_KEY } from '../cache/keys';
import { useDeedList } from '../records/useDeedList';
import { useListChange } from '../records/useListChange';
import { useMe } from '../session/useMe';

/** In the service's order. */
export const useFamilyMemory = () =>
  useDeedList({
    kind: FAMILY_MEMORY_KEY,
    fetch: async (token) => (await api.listMemory(token)).items,
  });

// The chat tells what Тамиро has remembered, and offers to take it back.
const IN_MEMORY = { list: FAMILY_MEMORY_KEY, refresh: [CHAT_HISTORY_KEY] };

const TOLD = ['kind', 'label', 'text', 'subjectMemberId', 'visibility'] as const;
export type NewMemory = Pick<MemoryItem, (typeof TOLD)[number]>;

/**
 * An item has no request key, so the service can't know a repeat. A second try first looks whether
 * the one before has arrived after all.
 */
export function useCreateMemory() {
  const { memberId } = useMe();
  return useListChange<MemoryItem, NewMemory & { isSecondTry?: boolean }>({
    ...IN_MEMORY,
    async send({ token }, { isSecondTry, ...told }) {
      const isTwin = (item: MemoryItem) =>
        item.authorMemberId === memberId && TOLD.every((field) => item[field] === told[field]);
      if (isSecondTry && (await api.listMemory(token)).items.some(isTwin)) return;
      await api.createMemory(token, told);
    },
    // It has no id yet, and shows with the next list.
    idOf: () => FAMILY_MEMORY_KEY,
    apply: (item) => item,
  });
}

export const useUpdateMemory = () =>
  useListChange<MemoryItem, { id: string; patch: UpdateFamilyMemoryRequest }>({
    ...IN_MEMORY,
    send: ({ token }, { id, patch }) => api.updateMemory(token, id, patch),
    idOf: ({ id }) => id,
    apply: (item, { patch }) => ({ ...item, ...patch }),
  });

export const useDeleteMemory = () =>
  useListChange<MemoryItem, string>({
    ...IN_MEMORY,
    send: ({ token }, id) => api.deleteMemory(token, id),
    idOf: (id) => id,
    apply: () => null,
  });
