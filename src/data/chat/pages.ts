import type { ChatEntry } from '@/contracts/chat/entries';
import type { ChatHistoryResponse } from '@/contracts/chat/requests';

/** All entries, the oldest first. The service sends the newest page first. */
export const flattenChatPages = (pages: readonly ChatHistoryResponse[]): ChatEntry[] =>
  [...pages].reverse().flatMap(({ entries }) => entries);

/**
 * The newest page that is loaded, with the entries fetched since. It still ends where the next page
 * begins. Null if more entries are new than a page holds.
 */
export function withFreshEntries(
  loaded: ChatHistoryResponse | undefined,
  { entries: fresh, waiting }: ChatHistoryResponse,
): ChatHistoryResponse | null {
  const meeting = loaded?.entries.findIndex(({ id }) => id === fresh[0]?.id) ?? -1;
  if (!loaded || meeting < 0) return null;
  return { ...loaded, waiting, entries: [...loaded.entries.slice(0, meeting), ...fresh] };
}
