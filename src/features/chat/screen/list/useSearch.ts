import { useEffect, useState } from 'react';
import { holdsPlace, keyOf, type Row } from './rows';

type Ways = { reveal: (key: string) => void; loadOlder: () => void };

/** Leads to an entry, however far up: page after page is loaded until it is there. */
export function useSearch(rows: readonly Row[], { reveal, loadOlder }: Ways) {
  // Without the days' names: one stays at the top while page after page of its day comes.
  const keys = rows.filter(holdsPlace).map(keyOf);
  // An object: the same entry, sought once more, asks anew for a page that failed to come.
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
    // On the way there already, or a slow page would seem to be a tap that did nothing.
    if (oldest !== undefined) reveal(oldest);
    loadOlder();
  }, [sought, isThere, oldest, reveal, loadOlder]);

  return { search: (key: string) => seek({ key }), endSearch: () => seek(null) };
}
