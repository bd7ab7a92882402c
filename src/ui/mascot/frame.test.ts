/*
 * Checks that the two frame helpers undo each other: the frame computed around a picture of 100
 * must bring its still back to side 100 at offset 0.
 */
import { pngInRiveFrame, riveFrameLike } from './frame';

test('the animation shows the figure exactly where the still picture had it', () => {
  const { side, left, top } = riveFrameLike(100);
  expect(side).toBeCloseTo(124.844, 3);
  expect(left).toBeCloseTo(-12.422, 3);
  expect(top).toBeCloseTo(-19.988, 3);

  const [move, shrink] = pngInRiveFrame(side);
  const size = side * (shrink?.scale ?? 0);
  // Scaling works from the centre, so half of the lost side shows up as a margin on each edge.
  const margin = (side - size) / 2;
  expect(size).toBeCloseTo(100);
  expect(left + margin).toBeCloseTo(0);
  expect(top + margin + (move?.translateY ?? 0)).toBeCloseTo(0);
});
