import type { ChatEntry } from '@/contracts/chat/entries';
import type { ChatHistoryResponse } from '@/contracts/chat/requests';

/** The newest page comes first from the service; people read the oldest first. */
export const flattenChatPages = (pages: readonly ChatHistoryResponse[]): ChatEntry[] =>
  [...pages].reverse().flatMap(({ entries }) => entries);

/** The first page, refreshed, still reaching back to the second. Unchanged if the two don't meet. */
export function withNewestPage(
  pages: readonly ChatHistoryResponse[],
  { entries: fresh, waiting }: ChatHistoryResponse,
): readonly ChatHistoryResponse[] {
  const [first, ...older] = pages;
  const meeting = first?.entries.findIndex(({ id }) => id === fresh[0]?.id) ?? -1;
  if (!first || meeting < 0) return pages;
  return [{ ...first, waiting, entries: [...first.entries.slice(0, meeting), ...fresh] }, ...older];
}
