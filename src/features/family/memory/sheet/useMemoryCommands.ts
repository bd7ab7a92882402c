import { useRef } from 'react';
import type { MemoryItem } from '@/contracts/memory';
import { CHECK_CONNECTION, mayPass } from '@/data/api/errors';
import {
  type NewMemory,
  useCreateMemory,
  useDeleteMemory,
  useUpdateMemory,
} from '@/data/family/memory';
import { sayOnArrival } from '@/ui/spoken/sayOnArrival';
import { useAttempt } from '@/ui/useAttempt';
import { memoryPatch } from './memoryDraft';
import type { MemoryDraftState } from './useMemoryDraft';

/** The requests of one opening of the sheet, one at a time. */
export function useMemoryCommands(
  { handOver }: Pick<MemoryDraftState, 'handOver'>,
  { visible, onClose }: { visible: boolean; onClose: () => void },
) {
  const creating = useCreateMemory();
  const updating = useUpdateMemory();
  const deleting = useDeleteMemory();
  // Corrections without a response may have arrived: then restoring the old text is a change, too.
  const unanswered = useRef<NewMemory[]>([]);

  const { run, busy, error } = useAttempt(CHECK_CONNECTION, {
    haptic: true,
    visible,
    leaves: onClose,
  });

  return {
    busy,
    error,
    isSaving: creating.isPending || updating.isPending,
    remember: (told: NewMemory) =>
      run(
        () => handOver(() => creating.mutateAsync(told)),
        () => sayOnArrival('Запомнил'),
      ),
    correct(item: MemoryItem, told: NewMemory) {
      const patch = memoryPatch(told, [item, ...unanswered.current]);
      const onError = (failure: Error) => mayPass(failure) && unanswered.current.push(told);
      const correction = patch && { id: item.id, patch, over: item.text };
      if (correction) {
        run(
          () => updating.mutateAsync(correction, { onError }),
          () => sayOnArrival('Сохранено'),
        );
      } else if (!busy) onClose();
    },
    forget: ({ id }: MemoryItem) => run(() => deleting.mutateAsync(id)),
  };
}
