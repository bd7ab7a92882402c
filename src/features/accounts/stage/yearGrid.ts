import { memberPalette } from '@/design/palettes';
import { seeded } from '@/ui/stage/seeded';

/** As many cells as can ever light up. */
export const YEAR_FULL = 96;
/** What the cells shine in until a colour has been chosen. */
export const YEAR_NEUTRAL = '#FFFFFF';

export const CELL_SIDE = 21;
const PITCH = 28;
const FAMILY_COLORS = 5;

export type YearCell = {
  id: number;
  left: number;
  top: number;
  /** Cells light up from the lowest rank to the highest. */
  rank: number;
  /** One of the family's colours, for when nobody has chosen one yet. */
  color: string;
};

/** The part of the stage that the form leaves free. */
export type FreeBand = { top: number; bottom: number };

/** Days of a year, so to say: rows of small squares that overhang both sides equally. */
export function yearGrid(width: number, height: number): YearCell[] {
  const columns = Math.ceil(width / PITCH) + 1;
  const rows = Math.ceil(height / PITCH) + 1;
  const left = (width - (columns - 1) * PITCH - CELL_SIDE) / 2;
  return Array.from({ length: columns * rows }, (_, id) => ({
    id,
    left: (id % columns) * PITCH + left,
    top: Math.floor(id / columns) * PITCH,
    rank: seeded(id),
    color: memberPalette[Math.floor(seeded(id + 999) * FAMILY_COLORS)] ?? YEAR_NEUTRAL,
  }));
}

/** The cells that lie wholly in the free band, in the order in which they light up. */
export function cellsToLight(cells: readonly YearCell[], free: FreeBand | undefined): YearCell[] {
  if (!free) return [];
  return cells
    .filter(({ top }) => top >= free.top && top + CELL_SIDE <= free.bottom)
    .sort((one, other) => one.rank - other.rank)
    .slice(0, YEAR_FULL);
}

/** Unlit cells emerge from the dark on the way down, so that nothing stands behind the form. */
export const unlitOpacity = (top: number, height: number) =>
  Math.min(1, Math.max(0, (top / height - 0.16) / 0.34));
