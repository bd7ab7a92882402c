import type { UpdateSelfRequest } from '@/contracts/family';
import { useSession } from '@/data/session/SessionProvider';
import { useAttempt } from '@/ui/useAttempt';
import { useToastIfGone } from './useToastIfGone';

/**
 * Changes the member's own settings as they are tapped, one at a time: what is asked for while a
 * save runs is dropped. The screen goes on showing what is stored until the service has agreed.
 */
export function useSave(fallback = 'Не удалось сохранить, попробуй ещё раз') {
  const { updateSelf } = useSession();
  const onFailure = useToastIfGone('Настройка не сохранилась');
  const { busy, error, run, clearError } = useAttempt(fallback, { onFailure });
  const save = (patch: UpdateSelfRequest, after?: () => unknown) =>
    run(() => updateSelf(patch), after);
  return { busy, error, clearError, save };
}
