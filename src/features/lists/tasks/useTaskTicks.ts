import { useRef } from 'react';
import { CHECK_CONNECTION, isTransportError } from '@/data/api/errors';
import { TASKS_KEY } from '@/data/cache/keys';
import { useOnFetched } from '@/data/cache/useOnFetched';
import { useSetTaskDone } from '@/data/records/tasks';
import { useAttempt } from '@/ui/useAttempt';
import { useStableCallback } from '@/ui/useStableCallback';

export function useTaskTicks() {
  const { mutateAsync } = useSetTaskDone();
  const wasSilent = useRef(false);
  // The error below the groups may be a thousand rows away, so there is always a toast, too.
  const { run, error, clearError } = useAttempt(CHECK_CONNECTION, {
    many: true,
    visible: false,
    onFailure: (failure) => {
      wasSilent.current = isTransportError(failure);
    },
  });

  // «Нет связи» is wrong as soon as a fetch succeeds.
  useOnFetched(TASKS_KEY, null, () => {
    if (wasSilent.current) clearError();
  });

  const tick = useStableCallback((eventId: string, done: boolean) => {
    clearError();
    void run(() => mutateAsync({ eventId, done }));
  });

  return { tick, error };
}
