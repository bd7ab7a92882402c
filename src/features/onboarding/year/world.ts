import { memberPalette } from '@/design/palettes';
import { seeded } from '@/ui/stage/seeded';

const COLUMNS = 14;
const TODAY_COLUMN = 9;
const FAMILY_COLORS = 5;
/** The year has as many days before today as after. */
const HALF_A_YEAR = 182;

export type World = ReturnType<typeof worldOf>;

/** The year's grid of days on a stage of this size. */
export function worldOf(W: number, H: number) {
  const pitch = W / COLUMNS;
  const cell = 0.74 * pitch;
  const rows = Math.ceil(H / pitch) + 1;
  const row = Math.round(rows / 2);
  return {
    W,
    H,
    pitch,
    cell,
    rows,
    /** Today's row, and the centre of its cell. */
    row,
    tx: (TODAY_COLUMN + 0.5) * pitch,
    ty: (row + 0.5) * pitch,
    /** At this zoom one cell covers the stage. */
    fill: (Math.max(W, H) / cell) * 1.08,
  };
}

export type DayCell = {
  column: number;
  /** Days with something in them light up in a member's colour. */
  light?: { color: string; opacity: number };
};

/** The days of a row that belong to the year, except today, which has a component of its own. */
export function daysOfRow({ row: today }: World, row: number): DayCell[] {
  return Array.from({ length: COLUMNS }, (_, column) => column).flatMap((column) => {
    const away = (row - today) * COLUMNS + column - TODAY_COLUMN;
    if (away === 0 || Math.abs(away) > HALF_A_YEAR) return [];
    const seed = row * COLUMNS + column;
    if (seeded(seed) <= 0.42) return [{ column }];
    const color = memberPalette[Math.floor(seeded(seed + 999) * FAMILY_COLORS)] ?? '';
    return [{ column, light: { color, opacity: away < 0 ? 0.32 : 1 } }];
  });
}
