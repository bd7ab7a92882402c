import type { ChatEntry } from '@/contracts/chat/entries';
import type { ChatHistoryResponse } from '@/contracts/chat/requests';

/** All entries, the oldest first. The service sends the newest page first. */
export const flattenChatPages = (pages: readonly ChatHistoryResponse[]): ChatEntry[] =>
  [...pages].reverse().flatMap(({ entries }) => entries);

/** Merges newly fetched entries into the first page. Unchanged if that would leave a gap. */
export function withNewestPage(
  pages: readonly ChatHistoryResponse[],
  { entries: fresh, waiting }: ChatHistoryResponse,
): readonly ChatHistoryResponse[] {
  const [first, ...older] = pages;
  const meeting = first?.entries.findIndex(({ id }) => id === fresh[0]?.id) ?? -1;
  if (!first || meeting < 0) return pages;
  return [{ ...first, waiting, entries: [...first.entries.slice(0, meeting), ...fresh] }, ...older];
}
