/*
 * Replaces a dish on the shopping list with its ingredients, and undoes notices about purchases.
 * The two halves meet in the memo: expandKit stores the ids it added, copies of those rows and the
 * removed dish, and takePurchasesBack later compares the copies with the current rows to decide
 * what may be removed.
 */
import type { DeliveryActionReply } from '@/contracts/chat/actionReply';
import type { ChatAssistantEntry } from '@/contracts/chat/entries';
import type { NoticePayload } from '@/contracts/chat/notices';
import { addPurchase, listedPurchase } from '../../lists/purchases';
import { canSee } from '../../members/visibility';
import { addDelivery, putEntry } from '../../messages/chatBook';
import { likeItsRecord } from '../../records/hiddenPurchases';
import { Refusal } from '../../store/refusal';
import type { ChatRow, MemberRow, Memo, PurchaseRow } from '../../store/rows';
import type { Service } from '../../store/service';

// Actions on saved purchases: splitting a dish into its ingredients, and undo.

type Row = ChatRow & { entry: Extract<ChatAssistantEntry, { type: 'notice' }> };

/**
 * Keys are lowercase stems looked for anywhere in the title, so «блин» also finds «Блины». The
 * first key that fits wins.
 */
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
  // Covers both an index outside the notice's items and an item that is no known dish.
  if (!item || !parts) throw new Refusal(404, 'Такого набора здесь нет');
  if (item.expanded) return { result: 'already_done' };

  // The mark is saved before the purchase itself is looked up, so a second press gets
  // `already_done` even if the dish was gone.
  const after = items.map((one) =>
    one.id === item.id ? { ...one, expanded: true as const } : one,
  );
  // If the notice only had kits and all are split, nothing is left to undo.
  const status = after.every(({ expanded }) => expanded) ? 'CANCELED' : entry.status;
  const payload = { ...entry.payload, items: after };
  putEntry(service, { ...row, entry: { ...entry, status, payload } });

  const tell = (told: Omit<NoticePayload, 'messageId'>, memo?: Memo): DeliveryActionReply => {
    addDelivery(service, me, { type: 'notice', payload: { messageId, ...told } }, memo);
    return { result: 'expanding' };
  };
  const kit = service.store.purchases.get(item.id);
  // A dish that was removed, bought or is not visible to this member gets the same answer.
  if (!kit || kit.boughtAt || !canSee(me, kit)) return tell({ reason: 'kit_gone' });

  service.store.purchases.remove(kit.id);
  // Ingredients already on the list are dropped here, so undo won't remove them. If «Лук» and
  // «Морковь» were listed, «борщ» adds four of its six parts.
  const added = parts
    .map((title) => addPurchase(service, me, { title, visibility: kit.visibility }, kit.eventId))
    .filter(({ alreadyListed }) => !alreadyListed)
    .map(({ purchase }) => purchase);
  if (added.length === 0) return tell({ reason: 'kit_covered' });
  const listed = added.map(({ id, title }) => ({ id, title }));
  return tell(
    { reason: 'kit_expanded', items: listed, people, replaced: { title: kit.title } },
    { purchases: added.map(({ id }) => id), written: added, kit },
  );
}

/**
 * Undoes a notice about purchases. Those that were bought or reworded meanwhile stay, and a split
 * kit is restored. Returns false if all of them stay.
 */
export function takePurchasesBack(service: Service, me: MemberRow, { memo }: Row): boolean {
  const { store } = service;
  const { purchases = [], amended = [], written = [], kit } = memo;
  // Only a row that still exists and has changed counts as staying; one already deleted doesn't.
  const stays = ({ id, title, details }: PurchaseRow) => {
    const row = store.purchases.get(id);
    return row && (row.boughtAt || row.title !== title || row.details !== details);
  };
  const staying = written.filter(stays).map(({ id }) => id);
  // Of two written rows with one bought, the other is still taken back. With a kit the undo goes
  // on even if every part stays, because the dish may need restoring.
  if (written.length > 0 && staying.length === written.length && !kit) return false;
  for (const id of purchases) {
    if (!staying.includes(id)) store.purchases.remove(id);
  }
  for (const { id, details } of amended) {
    const purchase = store.purchases.get(id);
    // Puts back the details kept in the memo, unless the row has been changed or bought since.
    if (purchase && !staying.includes(id)) store.purchases.put({ ...purchase, details });
  }
  // The original row: it keeps its author, and the notice that added it can still undo it.
  if (kit && !listedPurchase(service, me, kit)) {
    // Skipped when listedPurchase finds the dish, so one added again meanwhile isn't listed twice.
    store.purchases.put(likeItsRecord(service, kit));
  }
  return true;
}
