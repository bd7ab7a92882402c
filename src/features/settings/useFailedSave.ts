import { useQuietRefresh } from '@/data/session/quietRefresh';
import { useToastIfGone } from './useToastIfGone';

/** What follows a save that failed. `what` begins the toast: «Профиль не сохранился». */
export function useFailedSave(what: string) {
  const tellIfGone = useToastIfGone(what);
  const refresh = useQuietRefresh();
  return (failure: unknown) => {
    tellIfGone(failure);
    // The change may have arrived, and only its answer got lost: the screen shows what holds.
    void refresh();
  };
}
