import { headerGeometry } from './geometry';

test.each([
  // Narrow screens get a smaller mascot and a narrower bubble.
  [320, { size: 215, right: -30.5, top: 96.8, bubble: 148 }],
  [389, { size: 215, right: -23.5, top: 96.8, bubble: 210 }],
  [390, { size: 260, right: -44, top: 57.2, bubble: 200 }],
  // On wide screens he moves closer to the bubble.
  [412, { size: 260, right: -32, top: 57.2, bubble: 210 }],
  [480, { size: 260, right: 36, top: 57.2, bubble: 210 }],
  [1200, { size: 260, right: 36, top: 57.2, bubble: 210 }],
])('the header on a screen %s points wide', (width, { size, right, top, bubble }) => {
  const geometry = headerGeometry(width);
  expect(geometry.mascot.size).toBe(size);
  expect(geometry.mascot.right).toBeCloseTo(right);
  expect(geometry.mascot.top).toBeCloseTo(top);
  expect(geometry.bubble.width).toBeCloseTo(bubble);
});
