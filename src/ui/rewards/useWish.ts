import { useRequestPrize, useRewards } from '@/data/records/rewards';
import { tellUnsaved } from '@/data/stores/tellUnsaved';

/** A child's «Хочу». One that fails says so, or the child would wait for an answer to nothing. */
export function useWish() {
  const { dataUpdatedAt: countedAt } = useRewards();
  const { mutateAsync: ask, isPending, isSuccess, submittedAt } = useRequestPrize();

  return {
    wish: (prizeId: string) =>
      ask({ prizeId }).catch((error) => tellUnsaved('Просьба не отправилась', error)),
    // Until the stars are counted anew, the chips offer what a wish may have used up.
    isWishing: isPending || (isSuccess && countedAt < submittedAt),
  };
}
