import { CHECK_CONNECTION } from '@/data/api/errors';
import { useSetTaskDone } from '@/data/records/tasks';
import { useAttempt } from '@/ui/useAttempt';
import { useSteady } from '@/ui/useSteady';

export function useTaskTicks() {
  const { mutateAsync } = useSetTaskDone();
  // The line under the groups may be a thousand rows away: there is always a toast, too.
  const { run, error, clearError } = useAttempt(CHECK_CONNECTION, { many: true, visible: false });

  const tick = useSteady((eventId: string, done: boolean) => {
    clearError();
    void run(() => mutateAsync({ eventId, done }));
  });

  return { tick, error };
}
