import { useEffect, useState } from 'react';

type Ways = { reveal: (key: string) => void; loadOlder: () => void };

/** Leads to an entry, however far up: page after page is loaded until it is there. */
export function useSearch(keys: readonly string[], { reveal, loadOlder }: Ways) {
  const [sought, search] = useState<string | null>(null);
  const isThere = sought !== null && keys.includes(sought);
  const oldest = keys[0];

  useEffect(() => {
    if (sought === null) return;
    if (isThere) {
      search(null);
      reveal(sought);
      return;
    }
    // On the way there already, or a slow page would seem to be a tap that did nothing.
    if (oldest !== undefined) reveal(oldest);
    loadOlder();
  }, [sought, isThere, oldest, reveal, loadOlder]);

  return { search, endSearch: () => search(null) };
}
