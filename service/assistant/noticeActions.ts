/*
 * Handles the buttons under a notice: `undo` takes back what it tells of, and `expand` writes out
 * a kit. The status of the entry guards both, since a finished or canceled notice does nothing
 * more. An undo also has to fall within its time window and find the remembered facts and settings
 * as the notice left them.
 */
import type { DeliveryActionReply } from '@/contracts/chat/actionReply';
import type { ChatDeliveryActionRequest } from '@/contracts/chat/deliveryActions';
import type { ChatAssistantEntry } from '@/contracts/chat/entries';
import { undoAvailable } from '@/contracts/rules/undoWindow';
import { putEntry } from '../chatBook';
import { Refusal } from '../refusal';
import type { ChatRow, MemberRow } from '../rows';
import type { Service } from '../service';
import { expandKit, takePurchasesBack } from './kits';
import { applySettings, settingsNow } from './storing';

export type NoticeRow = ChatRow & { entry: Extract<ChatAssistantEntry, { type: 'notice' }> };
type Memo = { memory?: { id: string; updatedAt: string }[] };

/** Takes back what the notice tells of; false when somebody has changed it since. */
function takeBack(service: Service, me: MemberRow, { entry, memo }: NoticeRow): boolean {
  const { store } = service;
  const { memory = [] } = memo as Memo;
  // A removed fact counts as changed too, since its `updatedAt` is undefined. One mismatch stops
  // the loop below from removing any fact.
  if (memory.some(({ id, updatedAt }) => store.memory.get(id)?.updatedAt !== updatedAt))
    return false;
  for (const { id } of memory) store.memory.remove(id);

  const { settings } = entry.payload;
  if (!settings) return true;
  const current = settingsNow(me.profile, settings.after);
  // The comparison is of JSON text, so the order of the keys matters as well as the values.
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
  const { status, createdAt } = entry;
  // The first answer may have been lost on its way.
  if (status === 'DONE' && action === 'undo') return { result: 'undone' };
  // `expandKit` sets CANCELED once every item of the notice has been written out.
  if (status === 'DONE' || status === 'CANCELED') return { result: 'expired' };

  if (action === 'undo') {
    if (!undoAvailable(createdAt, [], service.now())) return { result: 'expired' };
    // Purchases come after this check, so a refusal leaves the list alone.
    if (!takeBack(service, me, row)) return { result: 'already_done' };
    takePurchasesBack(service, me, row);
    putEntry(service, { ...row, entry: { ...entry, status: 'DONE' } });
    return { result: 'undone' };
  }
  if (action !== 'expand') throw new Refusal(400, 'С этим ответом так нельзя');

  return expandKit(service, me, row, recordIndex);
}
