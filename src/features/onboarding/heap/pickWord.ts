import { type Bodies, EACH, X, Y } from './bodies';
import { HEIGHTS, STORIES, WIDTHS } from './fragments';
import type { Point } from './physics';

/** A tap up to this far from a word still takes it. */
const PICK_R = 34;

const beside = (point: number, middle = 0, size = 0) =>
  Math.max(0, Math.abs(point - middle) - size / 2);

/** The story of the tapped word. A tap anywhere else takes the first free one. */
export function pickWord({ x, y }: Point, bodies: Bodies, free: readonly number[]): number {
  let picked = free[0] ?? 0;
  let nearest = PICK_R;
  STORIES.forEach((story, word) => {
    if (!free.includes(story)) return;
    const at = word * EACH;
    const distance = Math.hypot(
      beside(x, bodies[at + X], WIDTHS[word]),
      beside(y, bodies[at + Y], HEIGHTS[word]),
    );
    if (distance >= nearest) return;
    nearest = distance;
    picked = story;
  });
  return picked;
}
