type Listed = { id: string; seriesId?: string };

/**
 * The open records. Those that have been ticked since `placed` are still among them, in their
 * places. New ones come last, but the next turn of a repeating task only once the ticked one leaves.
 */
export function openInPlace<Item extends Listed>(
  placed: readonly Item[],
  latest: readonly Item[],
  isDone: (item: Item) => boolean,
): Item[] {
  const present = new Map(latest.map((item) => [item.id, item]));
  const kept = placed.flatMap((before) => {
    const now = present.get(before.id);
    if (!now || isDone(before)) return [];
    return isDone(now) ? before : now;
  });
  const taken = new Set(kept.flatMap(({ id, seriesId = id }) => [id, seriesId]));
  const isNew = ({ id, seriesId = id }: Item) => !taken.has(id) && !taken.has(seriesId);
  return [...kept, ...latest.filter((item) => !isDone(item) && isNew(item))];
}
