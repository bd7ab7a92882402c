import { useRef } from 'react';
import type { ViewInstance } from 'react-native';
import { noteNeighbour } from '@/ui/spoken/opener';
import { type Place, readPageStart } from '@/ui/spoken/pageStart';
import { readFrom } from '@/ui/spoken/readFrom';
import { moveSoon, say } from '@/ui/spoken/say';
import { useScreenReader } from '@/ui/spoken/useScreenReader';
import { rowsAround } from './rowsAround';

/** By then the row is mounted again, and the error that is read with it is known. */
const REMOUNTED_MS = 100;

export type NextRow = ReturnType<typeof useNextRow>;

/**
 * A ticked row soon leaves its list, and a screen reader's focus would be lost with it. So the
 * focus moves to the next row at the tick. Later, it would be pulled away from wherever the person
 * has swiped to, and the next double tap would tick something else.
 *
 * `rows` are the keys of the rows among which to continue: those with the same tick.
 */
export function useNextRow() {
  const hasScreenReader = useScreenReader();
  const stops = useRef(new Map<string, ViewInstance>());

  /** For the `ref` of the view in the row that gets the focus. */
  const noteStop = (row: string, stop: ViewInstance | null) => {
    if (stop) stops.current.set(row, stop);
    else stops.current.delete(row);
  };
  const nextTo = (row: string, rows: readonly string[]) =>
    rowsAround(row, rows)
      .map((key) => stops.current.get(key))
      .find((stop) => stop !== undefined);

  return {
    noteStop,
    /** `news` is what has become of the row: «Молоко, отмечено». `rest`: for the last of the rows. */
    goOnFrom(row: string, rows: readonly string[], news: string, rest?: Place) {
      if (!hasScreenReader) return;
      say(news);
      const next = nextTo(row, rows);
      if (next) readFrom(next);
      else readPageStart(rest);
    },
    /** For a row that an optimistic update has removed, and that is back because the request failed. */
    returnTo(row: string) {
      if (hasScreenReader) moveSoon(() => readFrom(stops.current.get(row) ?? null), REMOUNTED_MS);
    },
    /** The focus returns to a row that has opened a sheet, or to the next one if it is deleted there. */
    noteOpened(row: string, rows: readonly string[]) {
      noteNeighbour(() => nextTo(row, rows));
    },
  };
}
