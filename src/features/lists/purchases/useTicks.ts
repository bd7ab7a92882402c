import { useState } from 'react';
import { usePurchases, useUpdatePurchase } from '@/data/records/purchases';
import { createStore, useStore } from '@/data/stores/createStore';
import { tickUnsaved } from '@/data/stores/tellUnsaved';
import { haptics } from '@/ui/primitives/haptics';
import { useToastIfUnseen } from './useToastIfUnseen';

type Tick = { id: string; bought: boolean };

/** On their way to the service, which in a shop may take longer than a look at the notes. */
const asked = createStore<readonly Tick[]>([]);

/** Whether each purchase is bought, by id, as it will be if the service agrees. */
export function useBought() {
  // Read here: handed down, the list would come a frame after the answer, and the tick blink.
  const { data: purchases } = usePurchases();
  const ticks = new Map(useStore(asked).map(({ id, bought }) => [id, bought]));
  return new Map(purchases?.map(({ id, boughtAt }) => [id, ticks.get(id) ?? boughtAt !== null]));
}

/** Buying and returning. The list waits for the service; the tick and the tab's count don't. */
export function useTicks() {
  const { data: purchases, refetch } = usePurchases();
  const { mutateAsync: update } = useUpdatePurchase();
  const toastIfUnseen = useToastIfUnseen();
  // The mutation knows the latest tick only: one that worked would hide its refused neighbour.
  const [error, setError] = useState<unknown>(null);

  const send = async (tick: Tick) => {
    const title = purchases?.find(({ id }) => id === tick.id)?.title ?? '';
    asked.set([...asked.get(), tick]);
    await update({ purchaseId: tick.id, patch: { bought: tick.bought } }).catch((refusal) => {
      haptics.warning();
      setError(refusal);
      toastIfUnseen(tickUnsaved(title), refusal);
      // Somebody may have deleted it, or only the answer was lost.
      refetch();
    });
    asked.set(asked.get().filter((one) => one !== tick));
  };

  return { send, error, forgetError: () => setError(null) };
}
