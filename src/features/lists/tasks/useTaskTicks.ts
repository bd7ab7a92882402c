import { useState } from 'react';
import type { CalendarEntry } from '@/contracts/calendar';
import { apiErrorMessage } from '@/data/api/errors';
import { useSetTaskDone } from '@/data/records/tasks';
import { tellUnsaved, tickUnsaved } from '@/data/stores/tellUnsaved';
import { useSteady } from '@/ui/useSteady';

export function useTaskTicks(tasks: readonly CalendarEntry[]) {
  const { mutateAsync } = useSetTaskDone();
  // The mutation's own error is that of the latest tick only, and they come in bursts.
  const [error, setError] = useState<string | null>(null);

  const tick = useSteady((eventId: string, done: boolean) => {
    const title = tasks.find(({ id }) => id === eventId)?.title ?? '';
    setError(null);
    mutateAsync({ eventId, done }).catch((failure) => {
      setError(apiErrorMessage(failure));
      // The line under the groups may be a thousand rows away.
      tellUnsaved(tickUnsaved(title), failure);
    });
  });

  return { tick, error };
}
