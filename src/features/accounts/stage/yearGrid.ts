import { memberPalette } from '@/design/palettes';
import { seeded } from '@/ui/stage/seeded';

/** The most cells that can light up. */
export const YEAR_FULL = 96;
/** Colour of the lit cells until the member has chosen one. */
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
  /** One of the family's colours, used until a colour is chosen. */
  color: string;
};

/** The part of the stage that the form leaves free. */
export type FreeBand = { top: number; bottom: number };

/** Rows of small squares, like the days of a year. The grid overhangs both sides equally. */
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

/** The cells that are entirely in the free band, in the order in which they light up. */
export function cellsToLight(cells: readonly YearCell[], free: FreeBand | undefined): YearCell[] {
  if (!free) return [];
  return cells
    .filter(({ top }) => top >= free.top && top + CELL_SIDE <= free.bottom)
    .sort((one, other) => one.rank - other.rank)
    .slice(0, YEAR_FULL);
}

/** Unlit cells fade in from top to bottom, so that none are behind the form. */
export const unlitOpacity = (top: number, height: number) =>
  Math.min(1, Math.max(0, (top / height - 0.16) / 0.34));
