import type { Family } from '@/contracts/members';
import { useSession } from '@/data/session/SessionProvider';
import { useAttempt } from '@/ui/useAttempt';
import { useOnChange } from '@/ui/useOnChange';

export type FamilyDeletion = ReturnType<typeof useFamilyDeletion>;

/** Begins the family's last day, or calls it off. */
export function useFamilyDeletion({ pendingDeletion }: Family) {
  const { deleteFamily, cancelFamilyDeletion } = useSession();
  const { busy, error, clearError, runOr } = useAttempt('');
  // Only the answer may have got lost: the family itself tells whether the day has begun.
  useOnChange(pendingDeletion === null, clearError);

  return {
    busy,
    error,
    start: (password?: string) =>
      runOr('Не удалось запустить удаление, попробуй ещё раз', () => deleteFamily(password)),
    cancel: () => runOr('Не удалось отменить, попробуй ещё раз', cancelFamilyDeletion),
  };
}
