/** Shortens a long list by its `spare` rows only, beginning with the first of them. */
export function withinLimit<Row>(rows: Row[], limit: number, spare: Row[]): Row[] {
  const left = new Set(spare.slice(0, Math.max(0, rows.length - limit)));
  return rows.filter((row) => !left.has(row));
}
