export const TICK_MS = 30;
const CHAR_MS = 22;
const SHORTEST_ROW_MS = 420;
const LONGEST_ROW_MS = 1000;
const TICKS_BETWEEN_ROWS = 5;

/** `row` rows are finished, and `chars` code points of the next one. `pause` is in ticks. */
export type Progress = { row: number; chars: number; pause: number };

export const BLANK_PAGE: Progress = { row: 0, chars: 0, pause: 6 };

/** The progress one tick later. Longer rows are written faster: none takes more than a second. */
export function tick(progress: Progress, lengths: readonly number[]): Progress {
  const { row, chars, pause } = progress;
  const length = lengths[row];
  if (length === undefined) return progress;
  if (pause > 0) return { row, chars, pause: pause - 1 };

  const rowMs = Math.min(LONGEST_ROW_MS, Math.max(SHORTEST_ROW_MS, length * CHAR_MS));
  const written = chars + Math.max(1, Math.ceil((length * TICK_MS) / rowMs));
  return written < length
    ? { row, chars: written, pause: 0 }
    : { row: row + 1, chars: 0, pause: TICKS_BETWEEN_ROWS };
}
