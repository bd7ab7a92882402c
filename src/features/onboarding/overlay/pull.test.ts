/*
 * Checks the visible size at the start, middle and end of the shrink.
 */
import { sizeAt } from './pull';

// Half way, the scale is the square root of 20.614 / 390, about 0.23.
test.each([
  ['the whole screen', 0, 390, 844],
  ['half way, in even ratio', 0.5, 89.67, 141.85],
  ['its day, a square', 1, 20.61, 20.61],
])('the size of the shrinking screen: %s', (_case, k, w, h) => {
  const size = sizeAt(k, 390, 844, 20.614);
  expect(size.w).toBeCloseTo(w, 1);
  expect(size.h).toBeCloseTo(h, 1);
  expect(size.scale).toBeCloseTo(w / 390, 3);
});
