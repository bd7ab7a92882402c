/** The other rows, in the order in which to go on: those below, then those above, nearest first. */
export function rowsAround(row: string, rows: readonly string[]): string[] {
  const place = rows.indexOf(row);
  return [...rows.slice(place + 1), ...rows.slice(0, Math.max(place, 0)).reverse()];
}
