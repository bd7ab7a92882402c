/** path`/memory/${itemId}`: a path in which every id is URL-encoded. */
export const path = (parts: TemplateStringsArray, ...ids: string[]) =>
  String.raw({ raw: parts }, ...ids.map(encodeURIComponent));

/** { from: 'a', to: undefined } gives "?from=a", nothing at all gives "". */
export function query(values: Record<string, string | number | null | undefined>): string {
  const present = Object.entries(values).flatMap(([key, value]) =>
    value === undefined || value === null ? [] : [[key, String(value)]],
  );
  return present.length ? `?${new URLSearchParams(present)}` : '';
}
