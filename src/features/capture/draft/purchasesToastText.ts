import type { CreatePurchaseResponse } from '@/contracts/lists';

type Batch = { results: Pick<CreatePurchaseResponse, 'title' | 'alreadyListed'>[] };

/** «В покупках · Молоко, Хлеб»: only what was not on the list before. */
export function purchasesToastText({ results }: Batch): string {
  const added = results.filter(({ alreadyListed }) => !alreadyListed).map(({ title }) => title);
  return added.length > 0 ? `В покупках · ${added.join(', ')}` : 'Уже в списке покупок';
}
