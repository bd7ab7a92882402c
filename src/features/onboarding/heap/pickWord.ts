import { type Bodies, EACH, X, Y } from './bodies';
import { HEIGHTS, STORIES, WIDTHS } from './fragments';
import type { Point } from './physics';

/** How far beside a word a finger still means it. */
const PICK_R = 34;

/** The story of the word that was tapped; a tap anywhere else takes the first free one. */
export function pickWord(point: Point, bodies: Bodies, free: readonly number[]): number {
  let picked = free[0] ?? 0;
  let nearest = PICK_R;
  STORIES.forEach((story, word) => {
    if (!free.includes(story)) return;
    const beside = (axis: typeof X | typeof Y, size = 0) =>
      Math.max(
        0,
        Math.abs((axis === X ? point.x : point.y) - (bodies[word * EACH + axis] ?? 0)) - size / 2,
      );
    const distance = Math.hypot(beside(X, WIDTHS[word]), beside(Y, HEIGHTS[word]));
    if (distance >= nearest) return;
    nearest = distance;
    picked = story;
  });
  return picked;
}
