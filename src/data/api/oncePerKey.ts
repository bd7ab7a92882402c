/** Says true the first time it sees a key, false from then on. */
export function createOncePerKey() {
  const seen = new Set<string>();
  return (key: string) => !seen.has(key) && Boolean(seen.add(key));
}
