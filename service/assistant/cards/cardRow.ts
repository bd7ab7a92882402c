/*
 * Defines the chat row of a card, and closes such a card without touching its records or memo.
 */
import type { CardResolution, ChatAssistantEntry } from '@/contracts/chat/entries';
import { isOpen } from '@/contracts/rules/isOpen';
import { putEntry } from '../../messages/chatBook';
import type { ChatRow } from '../../store/rows';
import type { Service } from '../../store/service';

export type CardRow = ChatRow & { entry: Extract<ChatAssistantEntry, { type: 'card' }> };

/** Closes an undecided card that was dismissed or replaced by a newer one. */
export function closeCard(service: Service, cardId: string, resolution?: CardResolution) {
  const row = service.store.chat.get(cardId);
  // An unknown id, another kind of entry or a closed card is passed over silently, so an earlier
  // status and resolution aren't overwritten.
  if (row?.entry.kind !== 'assistant' || row.entry.type !== 'card' || !isOpen(row.entry)) return;
  putEntry(service, { ...row, entry: { ...row.entry, status: 'CANCELED', resolution } });
}
