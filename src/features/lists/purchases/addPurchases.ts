import { CREATE_PURCHASES_BATCH_MAX } from '@/contracts/constants';

/**
 * Sends the queue in batches, one after another, so that the list keeps its order. Items may join
 * the queue meanwhile. After a failure, the unsent items are still in it.
 */
export async function addPurchases<Item>(queue: Item[], send: (batch: Item[]) => Promise<unknown>) {
  while (queue.length > 0) {
    const batch = queue.slice(0, CREATE_PURCHASES_BATCH_MAX);
    await send(batch);
    queue.splice(0, batch.length);
  }
}
