/*
 * Carries out 'undo' and 'expand' on a notice. Undo is possible while the notice isn't closed and
 * `undoAvailable` agrees; it takes back settings or facts, then purchases, and marks the notice
 * DONE. Expanding is left to `expandKit`.
 */
import type { DeliveryActionReply } from '@/contracts/chat/actionReply';
import type { ChatDeliveryActionRequest } from '@/contracts/chat/deliveryActions';
import type { ChatAssistantEntry } from '@/contracts/chat/entries';
import { undoAvailable } from '@/contracts/rules/undoWindow';
import { putEntry } from '../../messages/chatBook';
import { Refusal } from '../../store/refusal';
import type { ChatRow, MemberRow } from '../../store/rows';
import type { Service } from '../../store/service';
import { expandKit, takePurchasesBack } from '../answers/kits';
import { takeFactsBack } from '../answers/remembering';
import { takeSettingsBack } from '../answers/settings';

export type NoticeRow = ChatRow & { entry: Extract<ChatAssistantEntry, { type: 'notice' }> };

export function actOnNotice(
  service: Service,
  me: MemberRow,
  row: NoticeRow,
  { action, recordIndex = 0 }: ChatDeliveryActionRequest,
): DeliveryActionReply {
  const { entry } = row;
  const { status, createdAt } = entry;
  // A retry: the first response may have been lost.
  if (status === 'DONE' && action === 'undo') return { result: 'undone' };
  // Has to follow the check for a retry, which has the same status. It also stops 'expand' on a
  // notice that was undone.
  if (status === 'DONE' || status === 'CANCELED') return { result: 'expired' };

  if (action === 'undo') {
    if (!undoAvailable(createdAt, [], service.now())) return { result: 'expired' };
    const { settings } = entry.payload;
    const isBack = settings ? takeSettingsBack(service, me, settings) : takeFactsBack(service, row);
    // Purchases are touched only if the first step succeeded. If either says no, the notice keeps
    // its status.
    if (!isBack || !takePurchasesBack(service, me, row)) return { result: 'already_done' };
    // This status is what lets a repeated undo answer 'undone'.
    putEntry(service, { ...row, entry: { ...entry, status: 'DONE' } });
    return { result: 'undone' };
  }
  if (action !== 'expand') throw new Refusal(400, 'С этим ответом так нельзя');

  return expandKit(service, me, row, recordIndex);
}
