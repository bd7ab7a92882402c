/*
 * Checks at a width of 400 how points become a look, also beyond the left and lower limits.
 */
import { lookAtPoint } from './lookAtPoint';

test.each([
  ['his face', { x: 300, y: 140 }, { x: 0, y: 0 }],
  ['the left edge of the dock', { x: 0, y: 700 }, { x: -1, y: 1 }],
  ['the right edge of the card', { x: 400, y: 290 }, { x: 0.625, y: 0.5 }],
])('Тамиро looks at %s', (_what, point, look) => {
  expect(lookAtPoint(point, 400)).toEqual(look);
});
