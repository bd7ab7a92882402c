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

/** A record while it is being changed, perhaps by several taps at once. */
type Draft<Item> = {
  /** As the service has it. */
  saved: Item;
  changes: Set<(item: Item) => Item>;
  /** As it stands in the list. */
  shown: Item;
};

// Found by the very record in the list: one fetched anew has no draft, it is the truth.
const drafts = new WeakMap<object, unknown>();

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
  type Begun = { draft: Draft<Item>; own: (item: Item) => Item } | undefined;

  const find = (id: string) =>
    client.getQueryData<Item[]>(queryKey)?.find((item) => item.id === id);

  const show = (draft: Draft<Item>) => {
    if (find(draft.saved.id) !== draft.shown) return;
    const next = [...draft.changes].reduce((item, change) => change(item), draft.saved);
    client.setQueryData<Item[]>(queryKey, (items) =>
      items?.map((item) => (item === draft.shown ? next : item)),
    );
    // The cache may have stored a copy.
    draft.shown = find(next.id) ?? next;
    drafts.set(draft.shown, draft);
  };

  return {
    mutationKey,

    onMutate: async (change: Change): Promise<Begun> => {
      // A fetch that began before the change would bring the old record back.
      await client.cancelQueries({ queryKey, exact: true });
      const shown = find(idOf(change));
      if (!shown) return;
      const known = drafts.get(shown) as Draft<Item> | undefined;
      const draft = known ?? { saved: shown, changes: new Set(), shown };
      const own = (item: Item) => apply(item, change);
      draft.changes.add(own);
      show(draft);
      return { draft, own };
    },

    onSuccess: (_answer: unknown, _change: Change, begun: Begun) => {
      if (!begun) return;
      const { draft, own } = begun;
      draft.changes.delete(own);
      draft.saved = own(draft.saved);
    },

    // Takes back this change only: a neighbour ticked meanwhile keeps its tick, and so does a
    // second change of the same record.
    onError: (_error: Error, _change: Change, begun: Begun) => {
      if (!begun) return;
      begun.draft.changes.delete(begun.own);
      show(begun.draft);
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
