import type { DeliveryActionReply } from '@/contracts/chat/actionReply';
import type { ChatDeliveryActionRequest } from '@/contracts/chat/deliveryActions';
import type { ChatAssistantEntry } from '@/contracts/chat/entries';
import { undoAvailable } from '@/contracts/rules/undoWindow';
import { addDelivery, putEntry } from '../chatBook';
import { addPurchase } from '../purchases';
import { Refusal } from '../refusal';
import type { ChatRow, MemberRow } from '../rows';
import type { Service } from '../service';
import { applySettings, kitOf, settingsNow } from './storing';

export type NoticeRow = ChatRow & { entry: Extract<ChatAssistantEntry, { type: 'notice' }> };
type Memo = { purchases?: string[]; memory?: { id: string; updatedAt: string }[] };

/** Takes back what the notice tells of; false when somebody has changed it since. */
function takeBack(service: Service, me: MemberRow, { entry, memo }: NoticeRow): boolean {
  const { store } = service;
  const { purchases = [], memory = [] } = memo as Memo;
  for (const id of purchases) {
    if (!store.purchases.get(id)?.boughtAt) store.purchases.remove(id);
  }
  if (memory.some(({ id, updatedAt }) => store.memory.get(id)?.updatedAt !== updatedAt))
    return false;
  for (const { id } of memory) store.memory.remove(id);

  const { settings } = entry.payload;
  if (!settings) return true;
  const current = settingsNow(me.profile, settings.after);
  if (JSON.stringify(current) !== JSON.stringify(settings.after)) return false;
  applySettings(service, me, settings.before);
  return true;
}

export function actOnNotice(
  service: Service,
  me: MemberRow,
  row: NoticeRow,
  { action, recordIndex = 0 }: ChatDeliveryActionRequest,
): DeliveryActionReply {
  const { entry } = row;
  const { payload, status, createdAt } = entry;
  if (status === 'DONE' || status === 'CANCELED') return { result: 'expired' };

  if (action === 'undo') {
    if (!undoAvailable(createdAt, [], service.now())) return { result: 'expired' };
    if (!takeBack(service, me, row)) return { result: 'already_done' };
    putEntry(service, { ...row, entry: { ...entry, status: 'DONE' } });
    return { result: 'undone' };
  }
  if (action !== 'expand') throw new Refusal(400, 'С этим ответом так нельзя');

  const kit = payload.items?.[recordIndex];
  const parts = kit && kitOf(kit.title);
  if (!kit || !parts) throw new Refusal(404, 'Такого набора здесь нет');
  const { messageId } = payload;
  if (!service.store.purchases.get(kit.id)) {
    addDelivery(service, me, { type: 'notice', payload: { messageId, reason: 'kit_gone' } });
    return { result: 'expanding' };
  }

  service.store.purchases.remove(kit.id);
  const added = parts
    .map((title) => addPurchase(service, me, { title }))
    .filter(({ alreadyListed }) => !alreadyListed)
    .map(({ purchase: { id, title } }) => ({ id, title }));
  const items = payload.items?.map((item) =>
    item === kit ? { ...item, expanded: true as const } : item,
  );
  putEntry(service, { ...row, entry: { ...entry, payload: { ...payload, items } } });
  const told = added.length > 0;
  addDelivery(
    service,
    me,
    {
      type: 'notice',
      payload: told
        ? { messageId, reason: 'kit_expanded', items: added, replaced: { title: kit.title } }
        : { messageId, reason: 'kit_covered' },
    },
    { purchases: added.map(({ id }) => id) },
  );
  return { result: 'expanding' };
}
