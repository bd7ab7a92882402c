/*
 * Pins the geometry of the grid and the choice of cells to light for one window size.
 */
import { memberPalette } from '@/design/palettes';
import { cellsToLight, yearGrid } from './yearGrid';

/**
 * 392 / 28 = 14 gives 15 columns, and 852 / 28 rounds up to 31, which gives 32 rows.
 */
const cells = yearGrid(392, 852);

test('the cells overhang both sides equally and keep their colours', () => {
  expect(cells).toHaveLength(15 * 32);
  expect(cells[0]?.left).toBe(-10.5);
  expect(cells.slice(0, 3).map(({ color }) => memberPalette.indexOf(color))).toEqual([0, 1, 4]);
});

test('only cells wholly in the free band light up, 96 of them at most', () => {
  const lit = cellsToLight(cells, { top: 280, bottom: 380 });
  // The next row starts at 364 and would end at 385, below the band.
  expect(new Set(lit.map(({ top }) => top))).toEqual(new Set([280, 308, 336]));
  expect(lit).toHaveLength(45);
  expect(lit.map(({ rank }) => rank)).toEqual(lit.map(({ rank }) => rank).sort());
  expect(cellsToLight(cells, { top: 0, bottom: 852 })).toHaveLength(96);
  expect(cellsToLight(cells, undefined)).toEqual([]);
});
