import type { DeliveryActionReply } from '@/contracts/chat/actionReply';
import type { ChatAssistantEntry } from '@/contracts/chat/entries';
import type { NoticePayload } from '@/contracts/chat/notices';
import { addDelivery, putEntry } from '../chatBook';
import { addPurchase, listedPurchase } from '../purchases';
import { Refusal } from '../refusal';
import type { ChatRow, MemberRow, PurchaseRow } from '../rows';
import type { Service } from '../service';
import { canSee } from '../visibility';

// What can be done about stored purchases: a dish is written out item by item, or all is taken back.

type Row = ChatRow & { entry: Extract<ChatAssistantEntry, { type: 'notice' }> };
/**
 * `purchases`: those that the notice brought onto the list. `amended`: what others were before it.
 * `kit`: what they took the place of.
 */
type Memo = { purchases?: string[]; amended?: PurchaseRow[]; kit?: PurchaseRow };

const KITS: Record<string, string[]> = {
  борщ: ['Свёкла', 'Капуста', 'Картофель', 'Морковь', 'Лук', 'Говядина'],
  оливье: ['Картофель', 'Морковь', 'Яйца', 'Горошек', 'Колбаса', 'Майонез'],
  блин: ['Мука', 'Молоко', 'Яйца'],
  омлет: ['Молоко', 'Яйца'],
};

export const kitOf = (title: string) =>
  Object.entries(KITS).find(([dish]) => title.toLowerCase().includes(dish))?.[1];

export function expandKit(
  service: Service,
  me: MemberRow,
  row: Row,
  index: number,
): DeliveryActionReply {
  const { entry } = row;
  const { items = [], messageId, people } = entry.payload;
  const item = items[index];
  const parts = item && kitOf(item.title);
  if (!item || !parts) throw new Refusal(404, 'Такого набора здесь нет');
  if (item.expanded) return { result: 'already_done' };

  const after = items.map((one) =>
    one.id === item.id ? { ...one, expanded: true as const } : one,
  );
  // Of a notice that told of kits alone, nothing is left to take back.
  const status = after.every(({ expanded }) => expanded) ? 'CANCELED' : entry.status;
  const payload = { ...entry.payload, items: after };
  putEntry(service, { ...row, entry: { ...entry, status, payload } });

  const tell = (told: Omit<NoticePayload, 'messageId'>, memo?: Memo): DeliveryActionReply => {
    addDelivery(service, me, { type: 'notice', payload: { messageId, ...told } }, memo);
    return { result: 'expanding' };
  };
  const kit = service.store.purchases.get(item.id);
  if (!kit || kit.boughtAt || !canSee(me, kit)) return tell({ reason: 'kit_gone' });

  service.store.purchases.remove(kit.id);
  const added = parts
    .map((title) => addPurchase(service, me, { title, visibility: kit.visibility }, kit.eventId))
    .filter(({ alreadyListed }) => !alreadyListed)
    .map(({ purchase: { id, title } }) => ({ id, title }));
  if (added.length === 0) return tell({ reason: 'kit_covered' });
  return tell(
    { reason: 'kit_expanded', items: added, people, replaced: { title: kit.title } },
    { purchases: added.map(({ id }) => id), kit },
  );
}

/** What somebody has bought meanwhile stays. A kit that was written out is whole again. */
export function takePurchasesBack(service: Service, me: MemberRow, { memo }: Row) {
  const { store } = service;
  const { purchases = [], amended = [], kit } = memo as Memo;
  for (const id of purchases) {
    if (!store.purchases.get(id)?.boughtAt) store.purchases.remove(id);
  }
  for (const { id, details } of amended) {
    const purchase = store.purchases.get(id);
    if (purchase && !purchase.boughtAt) store.purchases.put({ ...purchase, details });
  }
  // The very same row: it keeps its author, and the notice that brought it can still take it back.
  if (kit && !listedPurchase(service, me, kit)) store.purchases.put(kit);
}
