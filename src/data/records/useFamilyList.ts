import { useQuery, useQueryClient } from '@tanstack/react-query';
import { requireToken } from '../api/tokenStore';
import type { Asker } from '../cache/askOnce';
import { type Kind, queryKeyOf } from '../cache/kinds';
import { useAskingScreen } from '../cache/onScreen';
import { useMe } from '../session/useMe';
import { lookNow } from './lookNow';

type Options<Item> = {
  kind: Kind;
  fetch: (by: Asker) => Promise<Item[]>;
};

/** One of the family's lists: tasks, purchases, notes or its memory. */
export function useFamilyList<Item>({ kind, fetch }: Options<Item>) {
  const me = useMe();
  return useQuery({
    queryKey: queryKeyOf(kind, me),
    queryFn: async () => fetch({ token: await requireToken(), familyId: me.familyId }),
    enabled: me.familyId !== '',
    meta: useAskingScreen(),
  });
}

/** Fetches a record of such a list again, since another phone may have changed it. */
export function useLookUp<Item extends { id: string }>({ kind, fetch }: Options<Item>) {
  const client = useQueryClient();
  const me = useMe();
  return async (by: Asker, id: string) => {
    const known = () => client.getQueryData<Item[]>(queryKeyOf(kind, me));
    return (await lookNow(fetch(by), known)).find((item) => item.id === id);
  };
}
