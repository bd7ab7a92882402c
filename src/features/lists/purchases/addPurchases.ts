import { CREATE_PURCHASES_BATCH_MAX } from '@/contracts/constants';
import type { CreatePurchasesBatchResponse } from '@/contracts/lists';
import { inBatches } from './inBatches';

type Outcome = {
  alreadyListed: string[];
  /** What didn't get onto the list, and why. */
  left: string[];
  error?: unknown;
};

/** One batch after the other, so that the list keeps the order in which it was written. */
export async function addPurchases(
  titles: readonly string[],
  send: (batch: string[]) => Promise<CreatePurchasesBatchResponse>,
): Promise<Outcome> {
  const alreadyListed: string[] = [];
  let added = 0;
  for (const batch of inBatches(titles, CREATE_PURCHASES_BATCH_MAX)) {
    try {
      const { results } = await send(batch);
      alreadyListed.push(...results.filter((one) => one.alreadyListed).map(({ title }) => title));
      added += batch.length;
    } catch (error) {
      return { alreadyListed, left: titles.slice(added), error };
    }
  }
  return { alreadyListed, left: [] };
}
