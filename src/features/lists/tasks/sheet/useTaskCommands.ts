/*
 * Wraps the four requests of a task's sheet so that each reports success and shares one error
 * line. Edits and ticks run through one attempt, deletion and the move to purchases through
 * another, so the sheet can tell a running update from a step that takes the task away.
 */
import { useState } from 'react';
import type { CalendarEntry, EventPatch } from '@/contracts/calendar';
import { CHECK_CONNECTION } from '@/data/api/errors';
import { useDeleteRecord } from '@/data/records/calendar';
import type { TypedText } from '@/data/records/sharedText';
import { useMoveTaskToPurchases, useSetTaskDone, useUpdateTask } from '@/data/records/tasks';
import { useAttempt } from '@/ui/useAttempt';

export type TaskCommands = ReturnType<typeof useTaskCommands>;

/** All requests of a task's sheet. Each command resolves to whether it succeeded. */
export function useTaskCommands(task: CalendarEntry, visible: boolean) {
  const eventId = task.id;
  const { mutateAsync: update } = useUpdateTask();
  const { mutateAsync: tick } = useSetTaskDone();
  const { mutateAsync: remove } = useDeleteRecord({ orGone: true });
  const { mutateAsync: move } = useMoveTaskToPurchases();
  // Both attempts get this same state, so the sheet has one message to show, whichever of them
  // failed.
  const errorLine = useState<string | null>(null);
  const edits = useAttempt(CHECK_CONNECTION, { visible, errorLine, many: true });
  const removal = useAttempt(CHECK_CONNECTION, { visible, errorLine });

  // Clears the shared line first, so a new edit also removes the message of a failed deletion.
  const edit = (send: () => Promise<unknown>) => {
    edits.clearError();
    return edits.run(send);
  };

  return {
    /** Null or an empty patch means that nothing has changed. `note`: what the typed one replaces. */
    send: async (patch: EventPatch | null, note?: TypedText['over']) =>
      !patch ||
      Object.keys(patch).length === 0 ||
      edit(() =>
        update({
          eventId,
          patch,
          over: { ...task, description: note ?? [task.description ?? ''] },
        }),
      ),
    setDone: (done: boolean) => edit(() => tick({ eventId, done })),
    // Runs in the second attempt and therefore sets `isBusy`, not `isUpdating`.
    remove: () => removal.run(() => remove(eventId)),
    moveToPurchases: () => removal.run(() => move(eventId)),
    isUpdating: edits.busy,
    isBusy: removal.busy,
    error: errorLine[0],
  };
}
