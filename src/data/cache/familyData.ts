import type { Query, QueryClient } from '@tanstack/react-query';
import type { ChatEntry } from '@/contracts/chat/entries';
import { ME_KEY } from './keys';
import { ALL_KINDS, type Kind, kindsChangedBy } from './kinds';

/** When each kind of data was last changed, as far as this phone knows. */
const changedAt = new Map<Kind, number>();

/**
 * Whether the cached data was fetched after the latest change. TanStack Query's `isInvalidated`
 * can't tell: a failed refetch sets it, too.
 */
export const knowsChanges = (kind: Kind, { dataUpdatedAt }: { dataUpdatedAt: number }) =>
  dataUpdatedAt > (changedAt.get(kind) ?? 0);

/** Marks all data of these kinds as stale, and refetches what is on the screen. */
export async function refreshKinds(client: QueryClient, kinds: readonly Kind[]) {
  const isFirstLoad = ({ state }: Query) => state.data === undefined;
  const refresh = (queryKey: [Kind]) => {
    // Invalidating would join a first load that is under way, whose response may lack the change.
    void client.cancelQueries({ queryKey, predicate: isFirstLoad }, { silent: true });
    return client.invalidateQueries({ queryKey });
  };
  for (const kind of kinds) changedAt.set(kind, Date.now());
  await Promise.all(kinds.map((kind) => refresh([kind])));
}

/** The number of pending optimistic updates of this kind. */
export const countAhead = (client: QueryClient, kind: unknown) =>
  client.isMutating({ predicate: ({ options }) => options.mutationKey?.includes(kind) === true });

/**
 * Refetches everything that the assistant may have changed, except kinds with pending optimistic
 * updates: it would undo them for a moment. The last of them refetches its kinds when it is done.
 */
export const invalidateFamilyData = (client: QueryClient) =>
  refreshKinds(
    client,
    kindsChangedBy('assistant').filter((kind) => countAhead(client, kind) === 0),
  );

/** Removes the family's data from the cache, so that the next member never sees it. */
export function clearFamilyCache(client: QueryClient) {
  for (const kind of ALL_KINDS) {
    // The session replaces the signed-in member itself.
    if (kind !== ME_KEY) client.removeQueries({ queryKey: [kind] });
  }
}

const ONLY_TALK = ['answer', 'clarification', 'assistant_message'];

/**
 * Whether the assistant may have changed family data after `since`, not only talked. No new reply
 * at all means that somebody has acted on an old one, which counts as a change, too.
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
