import { useEffect, useState } from 'react';
import { useIsMounted } from '@/ui/sheet/useIsMounted';
import { useScreenReader } from '@/ui/spoken/useScreenReader';
import { nextRow } from './nextRow';
import type { PageRow } from './shownRows';

/** By then the reader is there, or the row has stayed. What goes or comes later must not call it. */
const THERE_MS = 4000;

/**
 * A ticked row goes, and so may one that was opened: a screen reader on it would begin anew at the top
 * of the page. Returns the key of the row at which it goes on, and what to call with the key of a row
 * that is being ticked or opened. Nobody can go on while a sheet covers the rows.
 */
export function useNextRow(rows: readonly PageRow[], isCovered = false) {
  const isListening = useScreenReader();
  const isUnderSheet = useIsMounted(isCovered && isListening);
  const [left, setLeft] = useState<{ key: string; rows: readonly PageRow[] } | null>(null);
  const next = left && !isUnderSheet ? nextRow(left.key, left.rows, rows) : null;

  useEffect(() => {
    if (!left || isUnderSheet) return;
    const timer = setTimeout(() => setLeft(null), THERE_MS);
    return () => clearTimeout(timer);
  }, [left, isUnderSheet]);

  const leave = (key = '') => {
    if (isListening) setLeft({ key, rows });
  };
  return [next, leave] as const;
}
