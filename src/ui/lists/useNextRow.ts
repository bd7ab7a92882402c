import { useEffect, useState } from 'react';
import { useScreenReader } from '@/ui/spoken/useScreenReader';
import { nextRow } from './nextRow';
import type { PageRow } from './shownRows';

/** By then the reader is there. A row that scrolls into sight later must not call it back. */
const THERE_MS = 3000;

/**
 * A ticked row goes, and a screen reader on it would begin anew at the top of the page. Returns the
 * key of the row at which it goes on, and what to call with the key of a row that is being ticked.
 */
export function useNextRow(rows: readonly PageRow[]) {
  const isListening = useScreenReader();
  const [ticked, setTicked] = useState<{ key: string; rows: readonly PageRow[] } | null>(null);
  const next = ticked && nextRow(ticked.key, ticked.rows, rows);

  useEffect(() => {
    if (next === null) return;
    const timer = setTimeout(() => setTicked(null), THERE_MS);
    return () => clearTimeout(timer);
  }, [next]);

  const tick = (key = '') => {
    if (isListening) setTicked({ key, rows });
  };
  return [next, tick] as const;
}
