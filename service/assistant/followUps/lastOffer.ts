import type { ChatAssistantEntry } from '@/contracts/chat/entries';
import { isOpen } from '@/contracts/rules/isOpen';
import type { ChatRow } from '../../store/rows';
import type { Service } from '../../store/service';
import type { Heard } from '../words/heard';
import { saidBefore } from '../words/saidBefore';

export type Offer = Extract<ChatAssistantEntry, { type: 'card' | 'edit_offer' }>;
export type OfferRow = ChatRow & { entry: Offer };

/** Whether the member still has to decide about it. */
export function isOffer(row: ChatRow): row is OfferRow {
  const { entry, memo } = row;
  if (entry.kind !== 'assistant' || !isOpen(entry) || memo.saved) return false;
  return entry.type === 'card' || (entry.type === 'edit_offer' && !entry.payload.resolution);
}

/** The assistant's last message, if it is an offer. */
export function lastOffer(service: Service, heard: Heard): OfferRow | null {
  const row = saidBefore(service, heard).at(-1);
  return row && isOffer(row) ? row : null;
}

/** «Отмени маникюр, а собрание перенеси на четверг» brings two offers, and «да» is about both. */
export function lastOffers(service: Service, heard: Heard): OfferRow[] {
  const last = lastOffer(service, heard);
  return saidBefore(service, heard)
    .filter(isOffer)
    .filter(({ entry }) => entry.payload.messageId === last?.entry.payload.messageId);
}
