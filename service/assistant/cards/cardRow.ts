import type { CardRecord } from '@/contracts/chat/cards';
import type { CardResolution, ChatAssistantEntry } from '@/contracts/chat/entries';
import { isOpen } from '@/contracts/rules/isOpen';
import { putEntry } from '../../messages/chatBook';
import type { ChatRow } from '../../store/rows';
import type { Service } from '../../store/service';

export type CardRow = ChatRow & { entry: Extract<ChatAssistantEntry, { type: 'card' }> };

/** The state of a card. While it is open, the card itself has only the undecided records. */
export type CardMemo = {
  accepted?: CardRecord[];
  rejected?: CardRecord[];
  /**
   * The member has pressed "add": once a question is answered, the remaining records are added,
   * too.
   */
  adding?: boolean;
  /** Ids of the records that were saved without asking. */
  saved?: string[];
  /** Ids of the records that the member has added from the card. */
  added?: string[];
};

/** Closes an undecided card that was dismissed or replaced by a newer one. */
export function closeCard(service: Service, cardId: string, resolution?: CardResolution) {
  const row = service.store.chat.get(cardId);
  if (row?.entry.kind !== 'assistant' || row.entry.type !== 'card' || !isOpen(row.entry)) return;
  putEntry(service, { ...row, entry: { ...row.entry, status: 'CANCELED', resolution } });
}
