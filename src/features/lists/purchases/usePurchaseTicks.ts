import { CHECK_CONNECTION } from '@/data/api/errors';
import { usePurchases, useUpdatePurchase } from '@/data/records/purchases';
import { createStore, useStore } from '@/data/stores/createStore';
import { useTopInSight } from '@/ui/lists/ScrollPage';
import { haptics } from '@/ui/primitives/haptics';
import { useScreenReader } from '@/ui/spoken/useScreenReader';
import { useAttempt } from '@/ui/useAttempt';

type Tick = { id: string; bought: boolean };

/** Ticks that are being sent. In a shop this may take longer than a look at the notes. */
const asked = createStore<readonly Tick[]>([]);

/** Whether each purchase is bought, by id, including ticks that are still being sent. */
export function useBought() {
  // From the cache: a prop would come a frame after the response, and the tick would blink.
  const { data: purchases } = usePurchases();
  const ticks = new Map(useStore(asked).map(({ id, bought }) => [id, bought]));
  return new Map(purchases?.map(({ id, boughtAt }) => [id, ticks.get(id) ?? boughtAt !== null]));
}

/** Ticks purchases or puts them back. The list waits for the service; ticks and counts don't. */
export function usePurchaseTicks() {
  const { mutateAsync: update } = useUpdatePurchase();
  const isTopInSight = useTopInSight();
  const hasScreenReader = useScreenReader();
  const { run, error, clearError } = useAttempt(CHECK_CONNECTION, {
    many: true,
    // The note above the list says the same of every purchase. To somebody who can't see which ones
    // are still there, a toast names each.
    visible: !hasScreenReader && isTopInSight,
    onFailure: haptics.warning,
  });

  const send = async (tick: Tick) => {
    asked.set([...asked.get(), tick]);
    await run(() => update({ purchaseId: tick.id, patch: { bought: tick.bought } }));
    asked.set(asked.get().filter((one) => one !== tick));
  };

  return { send, error, clearError };
}
