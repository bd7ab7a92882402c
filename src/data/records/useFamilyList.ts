import { useQuery, useQueryClient } from '@tanstack/react-query';
import { requireToken } from '../api/tokenStore';
import { type Kind, queryKeyOf } from '../cache/kinds';
import { useCurrentScreen } from '../cache/onScreen';
import type { Requester } from '../cache/sendOnce';
import { useMe } from '../session/useMe';
import { withCacheFallback } from './withCacheFallback';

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

/** Fetches a record of such a list again, since another phone may have changed it. */
export function useLookUp<Item extends { id: string }>({ kind, fetch }: Options<Item>) {
  const client = useQueryClient();
  const me = useMe();
  return async (by: Requester, id: string) => {
    const known = () => client.getQueryData<Item[]>(queryKeyOf(kind, me));
    return (await withCacheFallback(fetch(by), known)).find((item) => item.id === id);
  };
}
