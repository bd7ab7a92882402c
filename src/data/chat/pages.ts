import type { ChatEntry } from '@/contracts/chat/entries';
import type { ChatHistoryResponse } from '@/contracts/chat/requests';

/** The newest page comes first from the service; people read the oldest first. */
export const flattenChatPages = (pages: readonly ChatHistoryResponse[]): ChatEntry[] =>
  [...pages].reverse().flatMap(({ entries }) => entries);
