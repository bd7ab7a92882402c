/** Returns a function that is true for the first call with a key, and false from then on. */
export function createOncePerKey() {
  const seen = new Set<string>();
  return (key: string) => !seen.has(key) && Boolean(seen.add(key));
}
