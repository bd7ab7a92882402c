// Poses: how the body moves during each of them.
import type { Timeline } from '../rive/description';
import { both, flappingEars, size } from './motion';

/**
 * Describes standing, sitting and walking as timelines of the body. Sitting has a single key per
 * track and so holds still, while walking is a loop of two steps whose tracks are all timed in
 * parts of `STEP`.
 */
const STEP = 0.42;
/**
 * Highest in the middle of each step, when one foot is lifted. The loop closes the second step by
 * returning to the key at 0.
 */
const bob = { 0: 0, [STEP / 2]: -7, [STEP]: 0, [STEP * 1.5]: -7 };

/**
 * In `walk` the ears get the same `bob` and loop length as the torso, so their swing joins up when
 * the walk repeats.
 */
export const poses: Record<string, Timeline> = {
  stand: { seconds: 1 },
  sit: {
    seconds: 1,
    tracks: {
      'trunk.scaleX': { 0: 1.1 },
      'trunk.scaleY': { 0: 0.84 },
      'head.y': { 0: 20 },
      'air.y': { 0: 20 },
      ...both('hand', 'x', { 0: 2 }),
      ...both('hand', 'y', { 0: 16 }),
      ...both('foot', 'x', { 0: 20 }),
      ...both('foot', 'y', { 0: -4 }),
      ...both('foot', 'rotation', { 0: 24 }),
      ...both('foot', 'scaleX', { 0: 0.86 }),
      ...both('foot', 'scaleY', { 0: 1.4 }),
      ...size('soleL', { 0: 1 }),
      ...size('soleR', { 0: 1 }),
    },
  },
  walk: {
    seconds: 2 * STEP,
    tracks: {
      'torso.y': bob,
      'torso.rotation': { 0: 0, [STEP / 2]: 3, [STEP]: 0, [STEP * 1.5]: -3 },
      'head.rotation': { 0: 0, [STEP / 2]: -2, [STEP]: 0, [STEP * 1.5]: 2 },
      'footL.y': { 0: 0, [STEP / 2]: -18, [STEP]: 0 },
      'footR.y': { 0: 0, [STEP]: 0, [STEP * 1.5]: -18 },
      'footL.rotation': { 0: 0, [STEP / 2]: 10, [STEP]: 0 },
      'footR.rotation': { 0: 0, [STEP]: 0, [STEP * 1.5]: -10 },
      'handL.x': { 0: 0, [STEP / 2]: -4, [STEP]: 0, [STEP * 1.5]: 10 },
      'handL.y': { 0: 0, [STEP / 2]: 2, [STEP]: 0, [STEP * 1.5]: -14 },
      'handR.x': { 0: 0, [STEP / 2]: -10, [STEP]: 0, [STEP * 1.5]: 4 },
      'handR.y': { 0: 0, [STEP / 2]: -14, [STEP]: 0, [STEP * 1.5]: 2 },
      ...flappingEars(bob, 2 * STEP, true),
    },
  },
};
