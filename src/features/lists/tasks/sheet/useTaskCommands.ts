import { useQueryClient } from '@tanstack/react-query';
import type { EventPatch } from '@/contracts/calendar';
import { CHECK_CONNECTION } from '@/data/api/errors';
import { refreshKinds } from '@/data/cache/familyData';
import { kindsChangedBy } from '@/data/cache/kinds';
import {
  useDeleteTask,
  useMoveTaskToPurchases,
  useSetTaskDone,
  useUpdateTask,
} from '@/data/records/tasks';
import { naming } from '@/data/stores/tellUnsaved';
import { useAttempt } from '@/ui/useAttempt';

function unsavedOf(patch: EventPatch) {
  if ('description' in patch) return 'Заметка не сохранилась';
  return 'title' in patch ? 'Название не сохранилось' : 'Изменение не сохранилось';
}

export type TaskCommands = ReturnType<typeof useTaskCommands>;

/** All that a task's sheet asks of the service. Each command answers whether it went through. */
export function useTaskCommands(eventId: string, visible: boolean) {
  const client = useQueryClient();
  const { mutateAsync: update } = useUpdateTask();
  const { mutateAsync: tick } = useSetTaskDone();
  const { mutateAsync: remove } = useDeleteTask();
  const { mutateAsync: move } = useMoveTaskToPurchases();
  const edits = useAttempt(CHECK_CONNECTION, { visible, many: true });
  const removal = useAttempt(CHECK_CONNECTION, {
    visible,
    // It may be gone all the same: only the answer was lost, or somebody else was quicker.
    onFailure: () => void refreshKinds(client, kindsChangedBy('record')),
  });

  const edit = (unsaved: string, send: () => Promise<unknown>) => {
    edits.clearError();
    return edits.run(() => naming(unsaved, send()));
  };

  return {
    /** A rule's «nothing has changed» may be handed on as it is. */
    send: async (patch: EventPatch | null) =>
      !patch ||
      Object.keys(patch).length === 0 ||
      edit(unsavedOf(patch), () => update({ eventId, patch })),
    setDone: (done: boolean) => edit('Отметка не сохранилась', () => tick({ eventId, done })),
    remove: () => removal.run(() => naming('Задача не удалилась', remove(eventId))),
    moveToPurchases: () =>
      removal.run(() => naming('Задача не перенеслась в покупки', move(eventId))),
    isUpdating: edits.busy,
    isBusy: removal.busy,
    error: edits.error ?? removal.error,
  };
}
