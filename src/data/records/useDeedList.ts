/*
 * Reads one list of the signed-in member through the query cache, under the key that
 * `useListChange` also builds for its optimistic updates.
 */
import { useQuery } from '@tanstack/react-query';
import type { Asker } from '../cache/askOnce';
import type { Kind } from '../cache/kinds';
import { useAskingScreen } from '../cache/onScreen';
import { requireToken } from '../session/tokenStore';
import { useMe } from '../session/useMe';

type Options<Item> = {
  kind: Kind;
  fetch: (by: Asker) => Promise<Item[]>;
};

/** One of the family's lists: tasks, purchases, notes or its memory. */
export function useDeedList<Item>({ kind, fetch }: Options<Item>) {
  const { familyId, memberId } = useMe();
  return useQuery({
    queryKey: [kind, familyId, memberId],
    // The token is read for each fetch and is not part of the key.
    queryFn: async () => fetch({ token: await requireToken(), familyId }),
    enabled: familyId !== '',
    meta: useAskingScreen(),
  });
}
