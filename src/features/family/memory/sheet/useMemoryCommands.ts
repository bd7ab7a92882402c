import { useRef } from 'react';
import type { MemoryItem } from '@/contracts/memory';
import { mayPass } from '@/data/api/errors';
import {
  type NewMemory,
  useCreateMemory,
  useDeleteMemory,
  useUpdateMemory,
} from '@/data/family/memory';
import { useSheetAttempt } from '@/ui/sheet/useSheetAttempt';
import { memoryPatch } from './memoryDraft';

/** What one opening of the sheet asks of the service, one thing at a time. */
export function useMemoryCommands(visible: boolean, onClose: () => void) {
  const creating = useCreateMemory();
  const updating = useUpdateMemory();
  const deleting = useDeleteMemory();
  // They may have arrived: going back to what the item said is a change then, too.
  const unanswered = useRef<NewMemory[]>([]);

  const unsaved = 'Память семьи не изменилась';
  const { ask, busy, error } = useSheetAttempt({ visible, onClose, unsaved, haptic: true });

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
