import { isUnauthorizedError } from '@/data/api/errors';
import { tellUnsaved } from '@/data/stores/tellUnsaved';
import { useInFront } from '@/ui/screen/useInFront';

/** People change a setting and go. If it fails then, the screen is no longer there to say so. */
export function useToastIfGone(what: string) {
  const isInFront = useInFront();
  return (failure: unknown) => {
    if (!isInFront.current && !isUnauthorizedError(failure)) tellUnsaved(what, failure);
  };
}
