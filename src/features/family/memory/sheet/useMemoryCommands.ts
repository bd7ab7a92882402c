/*
 * Connects the sheet's buttons to the requests that create, update and delete an item. They share
 * one useAttempt, and so one `busy` and one `error`. Saving also goes through `handOver`, which
 * keeps the draft until the request succeeds.
 */
import type { MemoryItem } from '@/contracts/memory';
import { CHECK_CONNECTION } from '@/data/api/errors';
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
  { versions, place, handOver }: Pick<MemoryDraftState, 'versions' | 'place' | 'handOver'>,
  { visible, onClose }: { visible: boolean; onClose: () => void },
) {
  // `place` is stored with the draft, so another try at the same new item uses the same one, even
  // after the sheet was reopened.
  const creating = useCreateMemory(place);
  const updating = useUpdateMemory();
  const deleting = useDeleteMemory();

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
    correct({ id }: MemoryItem, told: NewMemory) {
      // `versions` includes corrections that failed. After «A» was changed to «B» without success,
      // going back to «A» still sends the text, because it differs from «B».
      const patch = memoryPatch(told, versions);
      // Read before handOver adds the new text: the first try has [«A»], and one after a failed
      // «B» has [«A», «B»].
      const over = versions.map(({ text }) => text);
      if (patch) {
        run(
          () => handOver(() => updating.mutateAsync({ id, patch, over })),
          () => sayOnArrival('Сохранено'),
        );
      } else if (!busy) onClose();
    },
    forget: ({ id }: MemoryItem) => run(() => deleting.mutateAsync(id)),
  };
}
