import type { Purchase } from '@/contracts/lists';
import { splitPurchases } from '@/data/records/splitPurchases';
import type { PageRow } from '@/ui/lists/shownRows';
import { inBatches } from './inBatches';

/** Chips wrap freely, so a row is a block of them: a usual shopping trip fits into one. */
const CHIPS_AT_ONCE = 20;

export type PurchasesRow = PageRow &
  (
    | { kind: 'toBuy'; purchase: Purchase }
    | { kind: 'quiet'; text: string }
    | { kind: 'boughtHeader'; count: number }
    | { kind: 'chips'; purchases: Purchase[] }
    | { kind: 'room' }
  );

export function purchaseRows(all: readonly Purchase[], shopping: boolean): PurchasesRow[] {
  const { toBuy, bought } = splitPurchases(all);
  const rows = toBuy.map(
    (purchase): PurchasesRow => ({ kind: 'toBuy', key: purchase.id, card: 'toBuy', purchase }),
  );
  if (toBuy.length === 0) {
    const text = bought.length > 0 ? 'Всё куплено' : 'Список пуст — впиши, что купить';
    rows.push({ kind: 'quiet', key: 'quiet', text });
  }
  if (bought.length > 0) rows.push({ kind: 'boughtHeader', key: 'bought', count: bought.length });
  for (const [block, purchases] of inBatches(bought, CHIPS_AT_ONCE).entries()) {
    rows.push({ kind: 'chips', key: `chips ${block}`, purchases });
  }
  // If the page got shorter while scrolled to its end, every row would move down under the thumb.
  if (shopping) rows.push({ kind: 'room', key: 'room' });
  return rows;
}
