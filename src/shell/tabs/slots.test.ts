/*
 * Checks the geometry of the bar and its highlight with plain numbers.
 */
import { barSizes, dropLeftFor, held, nearestSlot } from './slots';

test.each([
  { window: 392, pillW: 360, slotW: 87, dropW: 83, rests: [8, 95, 182, 269] },
  { window: 1024, pillW: 448, slotW: 109, dropW: 105, rests: [8, 117, 226, 335] },
])('the tab bar in a window $window wide', ({ window, rests, ...sizes }) => {
  expect(barSizes(window)).toEqual(sizes);
  expect([0, 1, 2, 3].map((slot) => dropLeftFor(slot, sizes))).toEqual(rests);
});

// Slot 1 rests at 95 and slot 2 at 182, so 138.5 is exactly between them.
test.each([
  [-4.9, 0],
  [138, 1],
  [138.5, 2],
  [277, 3],
])('released at %d, the highlight snaps to slot %d', (left, slot) => {
  expect(nearestSlot(left, barSizes(392))).toBe(slot);
});

// 277 is 360 - 83. Being 100 beyond it counts as 14, and 14 * 0.35 adds 4.9.
test.each([
  [-100, -4.9],
  [-4, -1.4],
  [120, 120],
  [377, 281.9],
])('dragged to %d, the highlight is placed at %d', (wished, left) => {
  expect(held(wished, 277)).toBeCloseTo(left);
});
