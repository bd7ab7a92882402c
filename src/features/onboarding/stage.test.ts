/*
 * Pins the screen fitting and the easing curves to worked numbers, so a change to their formulas
 * shows up here.
 */
import { band, ease, fitStage, out } from './stage';

test.each([
  [390, 844, 1, 390, 844],
  [412, 915, 1.0564, 390, 866.14],
  [320, 568, 0.673, 475.49, 844],
  [800, 1280, 1.5166, 527.5, 844],
])('a screen of %d × %d is filled without bars', (width, height, scale, W, H) => {
  const stage = fitStage(width, height);
  expect(stage.scale).toBeCloseTo(scale, 3);
  expect([stage.W, stage.H].map((side) => Math.round(side * 100) / 100)).toEqual([W, H]);
});

// Samples every half second over a span from 1 to 3: at 1.5 a quarter has passed, so `ease` gives
// 4 × 0.25³ = 0.0625.
test.each([
  ['ease', (t: number) => ease(t, 1, 3), [0, 0, 0.0625, 0.5, 0.9375, 1, 1]],
  ['out', (t: number) => out(t, 1, 3), [0, 0, 0.5781, 0.875, 0.9844, 1, 1]],
  ['band', (t: number) => band(t, [1, 2], [2, 3]), [0, 0, 0.875, 1, 0.125, 0, 0]],
])('%s runs from its first moment to its last', (_name, curve, values) => {
  expect([0.5, 1, 1.5, 2, 2.5, 3, 3.5].map((t) => Number(curve(t).toFixed(4)))).toEqual(values);
});
