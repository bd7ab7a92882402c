import { CREATE_PURCHASES_BATCH_MAX } from '@/contracts/constants';

/**
 * Sends one batch after the other, so that the list keeps the order in which it was written, and
 * goes on with what joins the queue meanwhile. After a failure the rest is still in it.
 */
export async function addPurchases<Item>(queue: Item[], send: (batch: Item[]) => Promise<unknown>) {
  while (queue.length > 0) {
    const batch = queue.slice(0, CREATE_PURCHASES_BATCH_MAX);
    await send(batch);
    queue.splice(0, batch.length);
  }
}
