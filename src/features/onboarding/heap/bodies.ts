import { seeded } from '@/ui/stage/seeded';
import { FRAGMENTS } from './fragments';

/** Four numbers per word, in the order of `FRAGMENTS`: the centre of its box and its speed. */
export type Bodies = number[];
export const [X, Y, VX, VY] = [0, 1, 2, 3] as const;
export const EACH = 4;

/** Above this line a word isn't visible yet. */
export const HIDDEN_Y = -40;

export const waitingBodies = (): Bodies =>
  FRAGMENTS.flatMap(({ x, size }) => [x, -80, (seeded(size) - 0.5) * 120, 0]);

export function read(bodies: Bodies, at: number) {
  'worklet';
  return bodies[at] ?? 0;
}
