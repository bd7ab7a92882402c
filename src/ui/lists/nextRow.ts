import type { PageRow } from './shownRows';

/**
 * Where to go on once a row has gone: at the one below it, or else above. What has come instead, such
 * as a purchase put back on the list, is where to go at once. Only cards hold rows to tick.
 */
export function nextRow(
  gone: string,
  before: readonly PageRow[],
  now: readonly PageRow[],
): string | null {
  const left = new Set(now.filter(({ card }) => card).map(({ key }) => key));
  const keys = before.map(({ key }) => key);
  const place = keys.indexOf(gone);
  if (place < 0) return left.has(gone) ? gone : null;
  if (left.has(gone)) return null;
  const nearest = [...keys.slice(place + 1), ...keys.slice(0, place).reverse()];
  return nearest.find((key) => left.has(key)) ?? null;
}
