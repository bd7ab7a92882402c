import { useState } from 'react';
import { usePurchases, useUpdatePurchase } from '@/data/records/purchases';
import { haptics } from '@/ui/primitives/haptics';
import { useToastIfUnseen } from './useToastIfUnseen';

type Tick = { id: string; bought: boolean };

/** Buying and returning. The list waits for the service; the tick on a row doesn't. */
export function useTicks() {
  // Read here: handed down, the list would come a frame after the answer, and the tick blink.
  const { data: purchases = [] } = usePurchases();
  const { mutateAsync: update } = useUpdatePurchase();
  const toastIfUnseen = useToastIfUnseen();
  const [asked, setAsked] = useState<readonly Tick[]>([]);
  // The mutation knows the latest tick only: one that worked would hide its refused neighbour.
  const [error, setError] = useState<unknown>(null);
  const toBuy = new Set(purchases.filter(({ boughtAt }) => !boughtAt).map(({ id }) => id));

  const send = async (tick: Tick) => {
    setError(null);
    setAsked((all) => [...all, tick]);
    await update({ purchaseId: tick.id, patch: { bought: tick.bought } }).catch((refusal) => {
      haptics.warning();
      setError(refusal);
      toastIfUnseen(refusal);
    });
    setAsked((all) => all.filter((one) => one !== tick));
  };

  return {
    send,
    isBought: (id: string) => asked.findLast((tick) => tick.id === id)?.bought ?? !toBuy.has(id),
    error,
    forgetError: () => setError(null),
  };
}
