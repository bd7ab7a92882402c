import { useRequestPrize } from '@/data/records/rewards';
import { tellUnsaved } from '@/data/stores/tellUnsaved';

/** A child's «Хочу». One that fails says so, or the child would wait for an answer to nothing. */
export function useWish() {
  const { mutateAsync: ask, isPending: isWishing } = useRequestPrize();

  return {
    wish: (prizeId: string) =>
      ask({ prizeId }).catch((error) => tellUnsaved(error, 'Просьба не отправилась')),
    isWishing,
  };
}
