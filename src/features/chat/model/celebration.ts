import type { ChatEntry } from '@/contracts/chat/entries';

export const acceptedCards = (entries: readonly ChatEntry[]) =>
  entries.filter(
    (entry) =>
      entry.kind === 'assistant' && entry.type === 'card' && (entry.resolution?.accepted ?? 0) > 0,
  ).length;

/** The first known count is only stored. Each later increase triggers a celebration. */
export function celebrationStep(seen: number | null, count: number | null) {
  if (count === null) return { seen, fire: false };
  return { seen: count, fire: seen !== null && count > seen };
}
