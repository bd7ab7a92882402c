import type { QueryClient, QueryKey } from '@tanstack/react-query';
import { refreshKinds } from './familyData';

type Options<Item, Change> = {
  client: QueryClient;
  /** The list on screen. */
  queryKey: QueryKey;
  idOf: (change: Change) => string;
  apply: (item: Item, change: Change) => Item;
  /** What other kinds of data to fetch anew, whether the change went through or not. */
  refresh?: readonly string[];
};

/** The record as it was, and as the screen has it now. */
type Shown<Item> = { before?: Item; shown?: Item };

/**
 * The half of a mutation that shows a change of one record before the service has answered:
 * spread it into `useMutation` beside the `mutationFn`.
 */
export function optimisticListUpdate<Item extends { id: string }, Change>({
  client,
  queryKey,
  idOf,
  apply,
  refresh = [],
}: Options<Item, Change>) {
  const mutationKey = ['change-in-list', ...queryKey];
  const find = (id: string) =>
    client.getQueryData<Item[]>(queryKey)?.find((item) => item.id === id);
  const replace = (old: Item, next: Item) =>
    client.setQueryData<Item[]>(queryKey, (items) =>
      items?.map((item) => (item === old ? next : item)),
    );

  return {
    mutationKey,

    onMutate: async (change: Change): Promise<Shown<Item>> => {
      // A fetch that began before the change would bring the old record back.
      await client.cancelQueries({ queryKey, exact: true });
      const before = find(idOf(change));
      if (!before) return {};
      replace(before, apply(before, change));
      return { before, shown: find(before.id) };
    },

    // Takes back this change only: a neighbour ticked meanwhile keeps its tick.
    onError: (_error: Error, _change: Change, { before, shown }: Shown<Item> = {}) => {
      if (before && shown) replace(shown, before);
    },

    // Nobody waits for the refetches: a change that did would still count as under way, and the
    // last of its neighbours would take itself for one in the middle.
    onSettled: () => {
      void refreshKinds(client, refresh);
      // Ticks come in bursts at the till. Only the last one refetches the list, otherwise its
      // neighbours would flicker back for a moment.
      if (client.isMutating({ mutationKey }) === 1) void client.invalidateQueries({ queryKey });
    },
  };
}
