import { CHECK_CONNECTION, isUnauthorizedError } from '@/data/api/errors';
import { tellUnsaved } from '@/data/stores/tellUnsaved';
import { useAttempt } from '@/ui/useAttempt';
import { useInSight } from './useInSight';

type Options = {
  visible: boolean;
  onClose: () => void;
  /** How the toast begins when a failure finds the sheet closed: «Приз не выдан». */
  unsaved: string;
  haptic?: boolean;
};

/** What one opening of a sheet asks of the service, one thing at a time. Success closes it. */
export function useSheetAttempt({ visible, onClose, unsaved, haptic }: Options) {
  const isOpen = useInSight(visible);
  const { run, busy, error } = useAttempt(CHECK_CONNECTION, {
    haptic,
    leaves: true,
    onFailure(failure) {
      if (!isOpen.current && !isUnauthorizedError(failure)) tellUnsaved(unsaved, failure);
    },
  });
  const ask = (request: () => Promise<unknown>) => run(request, () => isOpen.current && onClose());

  return { ask, busy, error };
}
