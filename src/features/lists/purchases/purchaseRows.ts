import type { Purchase } from '@/contracts/lists';
import { splitPurchases } from '@/data/records/splitPurchases';
import type { PageRow } from '@/ui/lists/shownRows';
import { openInPlace } from '../openInPlace';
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

type Options = {
  latest: readonly Purchase[];
  /** Further back than `latest` while somebody is ticking. */
  settled: readonly Purchase[];
  /** Further back than `settled` while somebody is reading further down. */
  placed: readonly Purchase[];
  /** Includes ticks that are still being sent. */
  boughtCount: number;
  shopping: boolean;
};

export function purchaseRows(options: Options): PurchasesRow[] {
  const { latest, settled, placed, boughtCount, shopping } = options;
  const purchases = inPlace(settled, latest);
  const { bought } = splitPurchases(purchases);
  const toBuy = openInPlace(placed, purchases, ({ boughtAt }) => boughtAt !== null);
  const rows = toBuy.map(
    (purchase): PurchasesRow => ({ kind: 'toBuy', key: purchase.id, card: 'toBuy', purchase }),
  );
  if (toBuy.length === 0) {
    const text = bought.length > 0 ? 'Всё куплено' : 'Список пуст — впиши, что купить';
    rows.push({ kind: 'quiet', key: 'quiet', text });
  }
  const count = Math.max(boughtCount, bought.length);
  if (count > 0) rows.push({ kind: 'boughtHeader', key: 'bought', count });
  for (const [block, purchases] of inBatches(bought, CHIPS_AT_ONCE).entries()) {
    rows.push({ kind: 'chips', key: `chips ${block}`, purchases });
  }
  // If the page got shorter while scrolled to its end, every row would move down under the thumb.
  if (shopping) rows.push({ kind: 'room', key: 'room' });
  return rows;
}

/**
 * Only ticks wait: what was deleted leaves at once, what was renamed has its new name, and what is
 * new comes below the others.
 */
function inPlace(placed: readonly Purchase[], latest: readonly Purchase[]) {
  if (placed === latest) return latest;
  const present = new Map(latest.map((purchase) => [purchase.id, purchase]));
  const old = new Set(placed.map(({ id }) => id));
  const kept = placed.flatMap((before) => {
    const now = present.get(before.id);
    if (!now) return [];
    return Boolean(now.boughtAt) === Boolean(before.boughtAt) ? now : before;
  });
  return [...kept, ...latest.filter(({ id, boughtAt }) => !boughtAt && !old.has(id))];
}
