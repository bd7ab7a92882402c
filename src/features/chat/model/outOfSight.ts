export type OutOfSight = {
  count: number;
  /** Key of the newest of them. */
  target: string;
  above: boolean;
};

/**
 * The open entries that are scrolled out of view. `keys` are the list's, oldest first. `visible` is
 * null until the list has reported what it shows.
 */
export function outOfSight(
  openIds: readonly string[],
  keys: readonly string[],
  visible: ReadonlySet<string> | null,
  followsEnd: boolean,
): OutOfSight | null {
  if (!visible || openIds.length === 0) return null;
  const top = keys.findIndex((key) => visible.has(key));
  const isAbove = (id: string) => keys.indexOf(id) < top;
  if (top < 0) return null;
  // If the list follows its end, entries added there are about to become visible.
  const hidden = openIds.filter((id) => !visible.has(id) && (!followsEnd || isAbove(id)));
  const target = hidden.at(-1);
  return target === undefined ? null : { count: hidden.length, target, above: isAbove(target) };
}
