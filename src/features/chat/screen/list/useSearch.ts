import { useEffect, useState } from 'react';
import { holdsPlace, keyOf, type Row } from './rows';

type Ways = { reveal: (key: string) => void; loadOlder: () => void };

/** Scrolls to an entry, however far up. Loads one page after another until it is there. */
export function useSearch(rows: readonly Row[], { reveal, loadOlder }: Ways) {
  // Without the day labels: the same one stays at the top while several pages of its day load.
  const keys = rows.filter(holdsPlace).map(keyOf);
  // An object, so that searching for the same entry again retries a page that failed to load.
  const [sought, seek] = useState<{ key: string } | null>(null);
  const isThere = sought !== null && keys.includes(sought.key);
  const oldest = keys[0];

  useEffect(() => {
    if (sought === null) return;
    if (isThere) {
      seek(null);
      reveal(sought.key);
      return;
    }
    // Scrolls up while the page loads, or the tap would seem to do nothing on a slow connection.
    if (oldest !== undefined) reveal(oldest);
    loadOlder();
  }, [sought, isThere, oldest, reveal, loadOlder]);

  return { search: (key: string) => seek({ key }), endSearch: () => seek(null) };
}
