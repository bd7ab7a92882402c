import type { QueryClient, QueryKey } from '@tanstack/react-query';
import { refreshKinds } from './familyData';
import type { Kind } from './kinds';

type Options<Item, Change> = {
  client: QueryClient;
  /** The list on screen. */
  queryKey: QueryKey;
  idOf: (change: Change) => string;
  /** Null takes the record out of the list. */
  apply: (item: Item, change: Change) => Item | null;
  /** What other kinds of data to fetch anew, whether the change went through or not. */
  refresh?: readonly Kind[];
};

/** A record while it is being changed, perhaps by several taps at once. */
type Draft<Item> = {
  id: string;
  /** As the service has it. */
  saved: Item | null;
  changes: Set<Step<Item>>;
  /** As it stands in the list. */
  shown: Item | null;
  /** The list as it was: a record that comes back finds its place by it. */
  among: Item[];
};

type Step<Item> = (item: Item | null) => Item | null;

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
  type Begun = { draft: Draft<Item>; own: Step<Item> } | undefined;

  const list = () => client.getQueryData<Item[]>(queryKey);
  const find = (id: string) => list()?.find((item) => item.id === id) ?? null;
  const draftOf = (item: Item) => drafts.get(item) as Draft<Item> | undefined;

  const show = (draft: Draft<Item>) => {
    const items = list();
    if (!items || find(draft.id) !== draft.shown) return;
    const next = [...draft.changes].reduce((item, change) => change(item), draft.saved);
    const others = items.filter((item) => item !== draft.shown);
    const at = draft.shown ? items.indexOf(draft.shown) : oldPlace(draft, items);
    const written = next ? [...others.slice(0, at), next, ...others.slice(at)] : others;
    draft.shown = next;

    // The cache stores copies of this record and of all that have moved up or down.
    client.setQueryData<Item[]>(queryKey, written)?.forEach((stored, index) => {
      const item = written[index];
      const its = item === next ? draft : item && draftOf(item);
      if (!its) return;
      its.shown = stored;
      drafts.set(stored, its);
    });
  };

  return {
    mutationKey,

    onMutate: async (change: Change): Promise<Begun> => {
      // A fetch that began before the change would bring the old record back.
      await client.cancelQueries({ queryKey, exact: true });
      const shown = find(idOf(change));
      if (!shown) return;
      const draft = draftOf(shown) ?? {
        id: shown.id,
        saved: shown,
        changes: new Set(),
        shown,
        among: list() ?? [],
      };
      const own: Step<Item> = (item) => item && apply(item, change);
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

/** Behind the last of those that stood above it. */
function oldPlace<Item extends { id: string }>({ id, among }: Draft<Item>, items: Item[]) {
  const ids = among.map((item) => item.id);
  const above = new Set(ids.slice(0, ids.indexOf(id)));
  return items.map((item) => above.has(item.id)).lastIndexOf(true) + 1;
}
