import { useQueryClient } from '@tanstack/react-query';
import { useRef } from 'react';
import type { MemoryItem, UpdateFamilyMemoryRequest } from '@/contracts/memory';
import { api } from '../api';
import { mayPass } from '../api/errors';
import { FAMILY_MEMORY_KEY } from '../cache/keys';
import { kindsChangedBy } from '../cache/kinds';
import { useDeedList } from '../records/useDeedList';
import { useListChange } from '../records/useListChange';
import { useMe } from '../session/useMe';

/** In the service's order. */
export const useFamilyMemory = () =>
  useDeedList({
    kind: FAMILY_MEMORY_KEY,
    fetch: async (token) => (await api.listMemory(token)).items,
  });

const IN_MEMORY = { list: FAMILY_MEMORY_KEY, refresh: kindsChangedBy('memory') } as const;

const TOLD = ['kind', 'label', 'text', 'subjectMemberId', 'visibility'] as const;
export type NewMemory = Pick<MemoryItem, (typeof TOLD)[number]>;

const says = (item: MemoryItem, told: NewMemory) =>
  TOLD.every((field) => item[field] === told[field]);

/** A try that may have arrived, and the list before it: an equal item in there is not its work. */
type Unanswered = { told: NewMemory; before: readonly MemoryItem[] };

/**
 * An item has no request key, so the service can't know a repeat. The next try first looks whether
 * an earlier one has arrived after all, and takes its place if it was reworded or hidden since.
 */
export function useCreateMemory() {
  const client = useQueryClient();
  const { familyId, memberId } = useMe();
  const unanswered = useRef<Unanswered[]>([]);

  return useListChange<MemoryItem, NewMemory>({
    ...IN_MEMORY,
    async send({ token }, told) {
      const tries = unanswered.current;
      const isFromTry = (item: MemoryItem) =>
        item.authorMemberId === memberId &&
        tries.some((one) => says(item, one.told) && one.before.every(({ id }) => id !== item.id));
      const arrived = tries.length > 0 && (await api.listMemory(token)).items.find(isFromTry);

      if (!arrived || !says(arrived, told)) {
        // A correction can't change the kind.
        if (arrived) await api.deleteMemory(token, arrived.id);
        const before = client.getQueryData<MemoryItem[]>([FAMILY_MEMORY_KEY, familyId, memberId]);
        await api.createMemory(token, told).catch((failure) => {
          if (mayPass(failure)) tries.push({ told, before: before ?? [] });
          throw failure;
        });
      }
      unanswered.current = [];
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
