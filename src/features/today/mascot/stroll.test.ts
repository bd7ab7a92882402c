/*
 * Checks the walks with fixed rolls. From -85 there are 25 points of room each way, so a roll of
 * 0.5 just turns left, to -145.
 */
import { legMs, nextLeg } from './stroll';

test.each([
  [0, 0, -60],
  [0, 0.5, -115],
  [0, 0.999, -170],
  [-170, 0, -110],
  [-85, 0, -25],
  [-85, 0.5, -145],
  // Interrupted while walking in from the right.
  [40, 0, -20],
])('from %s with a roll of %s he walks to %s', (at, roll, to) => {
  expect(nextLeg(at, roll)).toEqual({ from: at, to });
});

test('he always walks at the same speed', () => {
  expect(legMs({ from: -115, to: 0 })).toBe(1307);
  expect(legMs({ from: 0, to: -60 })).toBe(682);
});
