import type { Query, QueryClient } from '@tanstack/react-query';
import type { ChatEntry } from '@/contracts/chat/entries';
import { ME_KEY } from './keys';
import { ALL_KINDS, type Kind, kindsChangedBy } from './kinds';

/** When each kind was last changed from here. */
const changedAt = new Map<Kind, number>();

/**
 * Whether cached data is younger than the latest change. The library's `isInvalidated` can't tell: a
 * failed refetch sets it, too.
 */
export const knowsChanges = (kind: Kind, { dataUpdatedAt }: { dataUpdatedAt: number }) =>
  dataUpdatedAt > (changedAt.get(kind) ?? 0);

/** Marks everything of these kinds as stale, and refetches what is on the screen. */
export async function refreshKinds(client: QueryClient, kinds: readonly Kind[]) {
  const isFirstLoad = ({ state }: Query) => state.data === undefined;
  const refresh = (queryKey: [Kind]) => {
    // It would join a first load that is under way, and that knows nothing of the change.
    void client.cancelQueries({ queryKey, predicate: isFirstLoad }, { silent: true });
    return client.invalidateQueries({ queryKey });
  };
  for (const kind of kinds) changedAt.set(kind, Date.now());
  await Promise.all(kinds.map((kind) => refresh([kind])));
}

/** How many optimistic updates of this kind are still without an answer. */
export const countAhead = (client: QueryClient, kind: unknown) =>
  client.isMutating({ predicate: ({ options }) => options.mutationKey?.includes(kind) === true });

/** Fetches anew whatever the assistant may have changed. */
export const invalidateFamilyData = (client: QueryClient) =>
  refreshKinds(client, kindsChangedBy('assistant'));

/** Nothing of the last member's family stays for the next one. */
export function clearCalendarCache(client: QueryClient) {
  for (const kind of ALL_KINDS) {
    // Who comes next is the session's to say.
    if (kind !== ME_KEY) client.removeQueries({ queryKey: [kind] });
  }
}

const ONLY_TALK = ['answer', 'clarification', 'assistant_message'];

/**
 * Whether the assistant did more than talk after `since`. A change without a new reply means
 * that an old one was acted upon, so it counts as more.
 */
export function repliesChangeFamilyData(entries: readonly ChatEntry[], since?: string): boolean {
  if (!since) return true;
  const replies = entries.filter(
    (entry) => entry.kind === 'assistant' && Date.parse(entry.createdAt) > Date.parse(since),
  );
  return (
    replies.length === 0 ||
    replies.some((entry) => entry.kind === 'assistant' && !ONLY_TALK.includes(entry.type))
  );
}
