import type { QueryClient, QueryKey } from '@tanstack/react-query';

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
 * Shows a change of one record in a list before the service has answered: `keep` when it agrees,
 * `takeBack` when it doesn't. That takes back this change only: a neighbour ticked meanwhile keeps
 * its tick, and so does a second change of the same record.
 */
export function showInList<Item extends { id: string }>(
  client: QueryClient,
  queryKey: QueryKey,
  id: string,
  change: (item: Item) => Item | null,
) {
  const list = () => client.getQueryData<Item[]>(queryKey);
  const find = () => list()?.find((item) => item.id === id) ?? null;
  const draftOf = (item: Item) => drafts.get(item) as Draft<Item> | undefined;

  const show = (draft: Draft<Item>) => {
    const items = list();
    if (!items || find() !== draft.shown) return;
    const next = [...draft.changes].reduce((item, step) => step(item), draft.saved);
    const others = items.filter((item) => item !== draft.shown);
    const at = draft.shown ? items.indexOf(draft.shown) : oldPlace(draft, items);
    const written = next ? [...others.slice(0, at), next, ...others.slice(at)] : others;
    draft.shown = next;

    // The list is no younger for that.
    const updatedAt = client.getQueryState(queryKey)?.dataUpdatedAt;
    // The cache stores copies of this record and of all that have moved up or down.
    client.setQueryData<Item[]>(queryKey, written, { updatedAt })?.forEach((stored, index) => {
      const item = written[index];
      const its = item === next ? draft : item && draftOf(item);
      if (!its) return;
      its.shown = stored;
      drafts.set(stored, its);
    });
  };

  const shown = find();
  if (!shown) return null;
  const draft = draftOf(shown) ?? {
    id,
    saved: shown,
    changes: new Set(),
    shown,
    among: list() ?? [],
  };
  const own: Step<Item> = (item) => item && change(item);
  draft.changes.add(own);
  show(draft);

  return {
    keep() {
      draft.changes.delete(own);
      draft.saved = own(draft.saved);
    },
    takeBack() {
      draft.changes.delete(own);
      show(draft);
    },
  };
}

/** Behind the last of those that stood above it. */
function oldPlace<Item extends { id: string }>({ id, among }: Draft<Item>, items: Item[]) {
  const ids = among.map((item) => item.id);
  const above = new Set(ids.slice(0, ids.indexOf(id)));
  return items.map((item) => above.has(item.id)).lastIndexOf(true) + 1;
}
