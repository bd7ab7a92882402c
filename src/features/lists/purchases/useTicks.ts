import { useState } from 'react';
import { usePurchases, useUpdatePurchase } from '@/data/records/purchases';
import { haptics } from '@/ui/primitives/haptics';
import { useToastIfUnseen } from './useToastIfUnseen';

type Tick = { id: string; bought: boolean };

/** Buying and returning. The list waits for the service; the tick on a row doesn't. */
export function useTicks() {
  // Read here: handed down, the list would come a frame after the answer, and the tick blink.
  const { data: purchases = [], refetch } = usePurchases();
  const { mutateAsync: update } = useUpdatePurchase();
  const toastIfUnseen = useToastIfUnseen();
  const [asked, setAsked] = useState<readonly Tick[]>([]);
  // The mutation knows the latest tick only: one that worked would hide its refused neighbour.
  const [error, setError] = useState<unknown>(null);
  const bought = new Map([
    ...purchases.map(({ id, boughtAt }) => [id, boughtAt !== null] as const),
    ...asked.map((tick) => [tick.id, tick.bought] as const),
  ]);

  const send = async (tick: Tick) => {
    setError(null);
    setAsked((all) => [...all, tick]);
    await update({ purchaseId: tick.id, patch: { bought: tick.bought } }).catch((refusal) => {
      haptics.warning();
      setError(refusal);
      toastIfUnseen(refusal);
      // Somebody may have deleted it, or only the answer was lost.
      refetch();
    });
    setAsked((all) => all.filter((one) => one !== tick));
  };

  return {
    send,
    /** By id, as it will be if the service agrees. */
    bought,
    error,
    forgetError: () => setError(null),
  };
}
