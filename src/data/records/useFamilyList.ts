import { useQuery } from '@tanstack/react-query';
import { requireToken } from '../api/tokenStore';
import { type Kind, queryKeyOf } from '../cache/kinds';
import { useCurrentScreen } from '../cache/onScreen';
import type { Requester } from '../cache/sendOnce';
import { useMe } from '../session/useMe';

type Options<Item> = {
  kind: Kind;
  fetch: (by: Requester) => Promise<Item[]>;
};

/** One of the family's lists: tasks, purchases, notes or its memory. */
export function useFamilyList<Item>({ kind, fetch }: Options<Item>) {
  const me = useMe();
  return useQuery({
    queryKey: queryKeyOf(kind, me),
    queryFn: async () => fetch({ token: await requireToken(), familyId: me.familyId }),
    enabled: me.familyId !== '',
    meta: useCurrentScreen(),
  });
}

/**
 * Fetches a record of such a list again before its text is saved, since another phone may have
 * changed it. Without a response nothing is saved: merged with cached data, the text would delete
 * lines that others have added.
 */
export const lookUp = async <Item extends { id: string }>(
  { fetch }: Pick<Options<Item>, 'fetch'>,
  by: Requester,
  id: string,
) => (await fetch(by)).find((item) => item.id === id);
