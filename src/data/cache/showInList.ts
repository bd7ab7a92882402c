import type { QueryClient, QueryKey } from '@tanstack/react-query';

/** A record with optimistic updates, perhaps several at once. */
type Draft<Item> = {
  id: string;
  /** The record as the service has it. */
  saved: Item | null;
  changes: Set<Step<Item>>;
  /** The record as the list shows it. */
  shown: Item | null;
  /** The list before the change. A removed record that is restored finds its place by it. */
  among: Item[];
};

type Step<Item> = (item: Item | null) => Item | null;

// Keyed by the record object in the list. A refetched record is a new object, so it has no draft.
const drafts = new WeakMap<object, unknown>();

/**
 * Optimistic update of one record in a cached list. `keep` confirms it, `takeBack` undoes it after
 * a failure, and nothing else: a neighbour that was ticked meanwhile stays ticked, and so does a
 * second change of the same record.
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

    // Keep the timestamp: the list wasn't refetched.
    const updatedAt = client.getQueryState(queryKey)?.dataUpdatedAt;
    // The cache stores copies of this record and of all that have moved, so drafts are set again.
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
      const current = find();
      if (!current || current === draft.shown) {
        draft.saved = own(draft.saved);
        return;
      }
      // A fetch that began before the change was saved may have brought the old record back. The
      // next edit would start from it, and undo this one.
      const its = draftOf(current) ?? Object.assign(draft, { saved: current, shown: current });
      its.saved = own(its.saved);
      show(its);
    },
    takeBack() {
      draft.changes.delete(own);
      show(draft);
    },
  };
}

/** The index after the last record that stood above this one. */
function oldPlace<Item extends { id: string }>({ id, among }: Draft<Item>, items: Item[]) {
  const ids = among.map((item) => item.id);
  const above = new Set(ids.slice(0, ids.indexOf(id)));
  return items.map((item) => above.has(item.id)).lastIndexOf(true) + 1;
}
