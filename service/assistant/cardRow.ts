import type { CardRecord } from '@/contracts/chat/cards';
import type { CardResolution, ChatAssistantEntry } from '@/contracts/chat/entries';
import { isOpen } from '@/contracts/rules/isOpen';
import { putEntry } from '../chatBook';
import type { ChatRow } from '../rows';
import type { Service } from '../service';

export type CardRow = ChatRow & { entry: Extract<ChatAssistantEntry, { type: 'card' }> };

/** How far a card is. While it is open it shows only the records that are still to be decided. */
export type CardMemo = {
  accepted?: CardRecord[];
  rejected?: CardRecord[];
  /** The member has said "add": the answer to a question goes on with the rest. */
  adding?: boolean;
  /** The calendar's records of a card that was saved without asking. */
  saved?: string[];
  /** What the member has added from it. */
  added?: string[];
};

/** Ends a card that nobody has decided: it was given up, or a newer one stands in its place. */
export function closeCard(service: Service, cardId: string, resolution?: CardResolution) {
  const row = service.store.chat.get(cardId);
  if (row?.entry.kind !== 'assistant' || row.entry.type !== 'card' || !isOpen(row.entry)) return;
  putEntry(service, { ...row, entry: { ...row.entry, status: 'CANCELED', resolution } });
}
