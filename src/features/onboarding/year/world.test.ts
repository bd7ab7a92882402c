/*
 * Checks the grid's size, its number of days and today's place for several stages, by building a
 * world and collecting the days of all its rows.
 */
import { daysOfRow, worldOf } from './world';

const daysOf = (W: number, H: number) => {
  const world = worldOf(W, H);
  return Array.from({ length: world.rows }, (_, row) => daysOfRow(world, row)).flat();
};

// A width of 390 gives a pitch of 27.86, so a height of 844 needs 31 rows, plus one. The phones
// hold 2 × 182 days; the tablet has 24 × 14 cells, less today.
test.each([
  ['a phone', 390, 844, 32, 16, 364],
  ['an odd number of rows', 390, 866.14, 33, 17, 364],
  ['a tablet, which has no room for the whole year', 527.5, 844, 24, 12, 335],
])('the grid of the year: %s', (_case, W, H, rows, row, days) => {
  const world = worldOf(W, H);
  expect([world.rows, world.row]).toEqual([rows, row]);
  // Today isn't one of them: it has a component of its own.
  expect(daysOf(W, H)).toHaveLength(days);
  // At full zoom, today covers the stage.
  expect(world.cell * world.fill).toBeGreaterThan(Math.max(W, H));
});

test('today is placed where the day shrinks to, and past days are dimmed', () => {
  const world = worldOf(390, 844);
  expect([world.tx, world.ty, world.cell].map(Math.round)).toEqual([265, 460, 21]);
  // Days without a light give undefined, so each set also shows that the row has both kinds.
  const dim = (row: number) => daysOfRow(world, row).map(({ light }) => light?.opacity);
  expect(new Set(dim(world.row - 1))).toEqual(new Set([undefined, 0.32]));
  expect(new Set(dim(world.row + 1))).toEqual(new Set([undefined, 1]));
});
