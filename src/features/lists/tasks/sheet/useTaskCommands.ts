import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import type { EventPatch } from '@/contracts/calendar';
import { refreshKinds } from '@/data/cache/familyData';
import { kindsChangedBy } from '@/data/cache/kinds';
import {
  useDeleteTask,
  useMoveTaskToPurchases,
  useSetTaskDone,
  useUpdateTask,
} from '@/data/records/tasks';
import { tellUnsaved } from '@/data/stores/tellUnsaved';
import { useInSight } from '@/ui/sheet/useInSight';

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
  const removal = useDeleteTask();
  const move = useMoveTaskToPurchases();
  // A mutation knows only its latest call, and several edits may be on their way at once.
  const [editsUnderWay, setEditsUnderWay] = useState(0);
  const [editError, setEditError] = useState<unknown>(null);

  const isInSight = useInSight(visible);

  /** Once the sheet is gone, so is the caption that would tell of a failure. */
  const follow = (request: Promise<unknown>, unsaved: string, show?: (error: unknown) => void) =>
    request.then(
      () => true,
      (error) => {
        if (isInSight.current) show?.(error);
        else tellUnsaved(unsaved, error);
        return false;
      },
    );

  const followEdit = async (request: Promise<unknown>, unsaved: string) => {
    setEditError(null);
    setEditsUnderWay((count) => count + 1);
    const isTaken = await follow(request, unsaved, setEditError);
    setEditsUnderWay((count) => count - 1);
    return isTaken;
  };

  const followRemoval = async (request: Promise<unknown>, unsaved: string) => {
    const isGone = await follow(request, unsaved);
    // It may be gone all the same: only the answer was lost, or somebody else was quicker.
    if (!isGone) void refreshKinds(client, kindsChangedBy('record'));
    return isGone;
  };

  return {
    /** A rule's «nothing has changed» may be handed on as it is. */
    send: async (patch: EventPatch | null) =>
      !patch ||
      Object.keys(patch).length === 0 ||
      followEdit(update({ eventId, patch }), unsavedOf(patch)),
    setDone: (done: boolean) => followEdit(tick({ eventId, done }), 'Отметка не сохранилась'),
    remove: () => followRemoval(removal.mutateAsync(eventId), 'Задача не удалилась'),
    moveToPurchases: () =>
      followRemoval(move.mutateAsync(eventId), 'Задача не перенеслась в покупки'),
    isUpdating: editsUnderWay > 0,
    isBusy: removal.isPending || move.isPending,
    error: editError ?? removal.error ?? move.error,
  };
}
