import { useEffect, useRef } from 'react';
import type { MemoryItem } from '@/contracts/memory';
import { apiErrorMessage, isUnauthorizedError, mayPass } from '@/data/api/errors';
import {
  type NewMemory,
  useCreateMemory,
  useDeleteMemory,
  useUpdateMemory,
} from '@/data/family/memory';
import { tellUnsaved } from '@/data/stores/tellUnsaved';
import { useAttempt } from '@/ui/useAttempt';
import { memoryPatch } from './memoryDraft';

/** What one opening of the sheet asks of the service, one thing at a time. */
export function useMemoryCommands(visible: boolean, onClose: () => void) {
  const creating = useCreateMemory();
  const updating = useUpdateMemory();
  const deleting = useDeleteMemory();
  // They may have arrived: going back to what the item said is a change then, too.
  const unanswered = useRef<NewMemory[]>([]);

  // A slow answer may find the sheet closed, or open for something else.
  const isOpen = useRef(visible);
  useEffect(() => {
    isOpen.current = visible;
    return () => {
      isOpen.current = false;
    };
  }, [visible]);

  const { run, busy, error } = useAttempt(apiErrorMessage(null), {
    haptic: true,
    leaves: true,
    onFailure(failure) {
      if (isOpen.current || isUnauthorizedError(failure)) return;
      tellUnsaved('Память семьи не изменилась', failure);
    },
  });
  const ask = (request: () => Promise<unknown>) => run(request, () => isOpen.current && onClose());

  return {
    busy,
    error,
    isSaving: creating.isPending || updating.isPending,
    remember: (told: NewMemory) => ask(() => creating.mutateAsync(told)),
    correct(item: MemoryItem, told: NewMemory) {
      const patch = memoryPatch(told, [item, ...unanswered.current]);
      const onError = (failure: Error) => mayPass(failure) && unanswered.current.push(told);
      if (patch) ask(() => updating.mutateAsync({ id: item.id, patch }, { onError }));
      else if (!busy) onClose();
    },
    forget: ({ id }: MemoryItem) => ask(() => deleting.mutateAsync(id)),
  };
}
