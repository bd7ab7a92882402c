export type OutOfSight = {
  count: number;
  /** The newest of them. */
  target: string;
  above: boolean;
};

/**
 * The open entries that can't be seen. `keys` are the list's, oldest first; `visible` is null
 * until the list has said what it shows.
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
  // What arrives below a list that follows its end is about to slide in.
  const hidden = openIds.filter((id) => !visible.has(id) && (!followsEnd || isAbove(id)));
  const target = hidden.at(-1);
  return target === undefined ? null : { count: hidden.length, target, above: isAbove(target) };
}
