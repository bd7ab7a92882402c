import type { Family } from '@/contracts/members';
import { useSession } from '@/data/session/SessionProvider';
import { useAttempt } from '@/ui/useAttempt';
import { useOnChange } from '@/ui/useOnChange';

export type FamilyDeletion = ReturnType<typeof useFamilyDeletion>;

/** Starts the day after which the family is deleted, or cancels the deletion. */
export function useFamilyDeletion({ pendingDeletion }: Family) {
  const { deleteFamily, cancelFamilyDeletion } = useSession();
  const { busy, error, clearError, runOr } = useAttempt('');
  // If only an answer was lost, the family's own state shows that the action has worked.
  useOnChange(pendingDeletion === null, clearError);

  return {
    busy,
    error,
    start: (password?: string) =>
      runOr('Не удалось запустить удаление, попробуй ещё раз', () => deleteFamily(password)),
    cancel: () => runOr('Не удалось отменить, попробуй ещё раз', cancelFamilyDeletion),
  };
}
