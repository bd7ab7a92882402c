// Moves: what he does once, on top of his mood and pose.
import type { Place, Timeline, Times, Tracks } from '../rive/description';
import { change } from '../rive/timelines';
import { ear, flappingEars, reach, size } from './motion';
import { mirrorPlace } from './sides';

/**
 * Describes movements that play once, with the body leaving its rest and returning to it before
 * the time is up. A hop is turned into a height and a stretch for the whole figure, and the same
 * height drives the swing of the ears. Hand paths are given for the right hand and mirrored for
 * the left where both take part. Heights are positive in a hop but become negative y values,
 * because up is negative.
 */
type Hop = readonly [start: number, height: number, air: number];
/**
 * Seconds between the start of a hop and the moment the feet leave the ground.
 */
const CROUCH = 0.2;

/** Crouch, fly, land, settle. */
function leaps(seconds: number, ...hops: readonly Hop[]): Tracks {
  // Both tracks start at rest, so that a hop with a later start still has something to move away
  // from. A hop that starts at 0 sets the same stretch again.
  const height: Record<number, number> = { 0: 0 };
  const stretch: Record<number, number> = { 0: 1 };
  for (const [start, top, air] of hops) {
    // A jump of [0, 34, 0.46] leaves the ground at 0.2, is 25.5 high at 0.315, 34 at 0.43, 25.5
    // again at 0.545, and lands at 0.66. With several hops, each must take off after the one
    // before has landed.
    const [off, land] = [start + CROUCH, start + CROUCH + air];
    // A jump slows down towards its top: it reaches three quarters of the height in half the time.
    Object.assign(height, {
      [off]: 0,
      [off + air / 4]: -0.75 * top,
      [off + air / 2]: -top,
      [off + (3 * air) / 4]: -0.75 * top,
      [land]: 0,
    });
    // Squashed before the take-off and after the landing, longest just after leaving the ground,
    // and normal at the top. The last key is 0.34 after the landing and must fit into the move:
    // 1.0 of 1.2 seconds for `jump`.
    Object.assign(stretch, {
      [start]: 1,
      [start + 0.13]: 0.85,
      [off + 0.05]: 1.07,
      [off + air / 2]: 1,
      [land - 0.03]: 1.05,
      [land + 0.07]: 0.86,
      [land + 0.2]: 1.04,
      [land + 0.34]: 1,
    });
  }
  // Width makes up for height, so a stretch of 0.85 gives a width of 1.15. The pivot of `hero` is
  // level with the bottom of the feet, so they stay on the ground while he is squashed.
  return {
    'hero.y': height,
    'hero.scaleY': stretch,
    'hero.scaleX': change(stretch, (tall) => 2 - tall),
    ...flappingEars(height, seconds),
  };
}

/** A spark flies to the place where it is drawn. Its start is given relative to that. */
const bursts = (id: string, [x, y]: Place, at: number): Tracks => ({
  ...size(id, { 0: 0, [at]: 0, [at + 0.2]: 1.1, [at + 0.55]: 0.95, [at + 0.95]: 0 }),
  [`${id}.x`]: { [at]: x, [at + 0.3]: 0, [at + 0.8]: x * -0.15 },
  [`${id}.y`]: { [at]: y, [at + 0.3]: 0, [at + 0.8]: 14 },
  [`${id}.rotation`]: { [at]: -90, [at + 0.8]: 60 },
});

/**
 * `reach` needs 0.3 seconds after the last place to let go of the hand, so that place must come at
 * least that long before the end of the move.
 */
const reachBoth = (places: Times<Place>): Tracks => ({
  ...reach('R', places),
  ...reach('L', change(places, mirrorPlace)),
});

/**
 * In `catch`, gift and hands have separate tracks that meet only through their times, so 0.72,
 * 0.95 and 1.2 must be changed in both. The gift's y counts from where it is drawn, at 262: -320
 * starts it at -58, above the picture, and -170 brings it to 92, between the raised hands.
 */
export const moves: Record<string, Timeline> = {
  wave: {
    seconds: 2,
    tracks: {
      'hero.rotation': { 0: 0, 0.14: 2, 0.4: -5, 1.4: -4, 1.8: 0 },
      'head.rotation': { 0: 0, 0.4: 7, 0.62: 4, 0.84: 7, 1.06: 4, 1.28: 7, 1.8: 0 },
      ...reach('R', {
        0.18: [296, 236],
        0.36: [318, 156],
        0.56: [290, 138],
        0.78: [326, 160],
        1: [292, 138],
        1.22: [326, 160],
        1.42: [298, 142],
      }),
      ...ear('R', { 0: 0, 0.3: 0.8, 0.7: 0.3, 1.3: 0.6, 1.7: 0 }),
      ...ear('L', { 0: 0, 0.35: 0.5, 1.4: 0.4, 1.8: 0 }),
    },
  },
  celebrate: {
    seconds: 2.3,
    tracks: {
      ...leaps(2.3, [0, 24, 0.4], [0.76, 29, 0.42]),
      ...reachBoth({
        0.2: [286, 220],
        0.42: [296, 136],
        0.66: [300, 160],
        0.95: [292, 190],
        1.2: [296, 132],
        1.5: [302, 160],
        1.75: [296, 150],
      }),
      ...bursts('sparkA', [84, 90], 0.3),
      ...bursts('sparkB', [44, 120], 0.4),
      ...bursts('sparkC', [-44, 120], 0.34),
      ...bursts('sparkD', [-84, 90], 0.44),
      ...bursts('sparkE', [90, 30], 1.1),
      ...bursts('sparkF', [-90, 30], 1.16),
    },
  },
  poke: {
    seconds: 1,
    tracks: {
      'hero.scaleX': { 0: 1, 0.08: 1.12, 0.22: 0.94, 0.38: 1.05, 0.56: 0.98, 0.8: 1 },
      'hero.scaleY': { 0: 1, 0.08: 0.87, 0.22: 1.07, 0.38: 0.95, 0.56: 1.02, 0.8: 1 },
      'hero.rotation': { 0: 0, 0.1: 4, 0.28: -4, 0.48: 2, 0.7: 0 },
      ...reachBoth({ 0.1: [282, 252], 0.3: [276, 262], 0.5: [280, 256] }),
      ...flappingEars({ 0: 0, 0.08: 20, 0.22: -12, 0.38: 6, 0.56: -2, 0.8: 0 }, 1),
    },
  },
  nod: {
    seconds: 1.1,
    tracks: {
      'head.y': { 0: 0, 0.12: -4, 0.3: 9, 0.48: -1, 0.66: 7, 0.95: 0 },
      'features.y': { 0: 0, 0.12: -4, 0.3: 11, 0.48: -1, 0.66: 9, 0.95: 0 },
      'trunk.scaleY': { 0: 1, 0.3: 0.97, 0.48: 1, 0.66: 0.975, 0.95: 1 },
      ...flappingEars({ 0: 0, 0.12: -5, 0.3: 14, 0.48: -2, 0.66: 10, 0.95: 0 }, 1.1),
    },
  },
  catch: {
    seconds: 2.2,
    tracks: {
      'gift.y': { 0: -320, 0.12: -320, 0.62: -184, 0.72: -170, 0.95: -178, 1.2: 4, 1.35: 0 },
      ...size('gift', { 0: 0, 0.1: 0, 0.12: 1, 1.7: 1, 1.9: 0 }),
      'gift.rotation': { 0: -160, 0.62: 0, 0.72: 8, 1: 0 },
      ...reachBoth({
        0.26: [250, 130],
        0.5: [224, 88],
        0.62: [218, 92],
        0.72: [218, 104],
        0.95: [218, 96],
        1.2: [220, 272],
        1.75: [216, 266],
      }),
      'hero.scaleY': {
        0: 1,
        0.14: 0.95,
        0.42: 1.05,
        0.62: 1.03,
        0.74: 0.92,
        0.95: 1.02,
        1.2: 0.95,
        1.4: 1.02,
        1.6: 1,
      },
      'hero.scaleX': {
        0: 1,
        0.14: 1.04,
        0.42: 0.97,
        0.62: 0.98,
        0.74: 1.06,
        0.95: 0.99,
        1.2: 1.04,
        1.4: 0.99,
        1.6: 1,
      },
      'features.y': { 0: 0, 0.25: -6, 0.8: -6, 1.1: 4, 1.6: 4, 1.9: 0 },
      ...flappingEars({ 0: 0, 0.4: -8, 0.62: -8, 0.74: 10, 0.95: 0, 1.2: 8, 1.4: 0 }, 2.2),
    },
  },
  jump: {
    seconds: 1.2,
    tracks: {
      ...leaps(1.2, [0, 34, 0.46]),
      ...reachBoth({
        0.16: [276, 262],
        0.3: [292, 210],
        0.48: [296, 180],
        0.7: [290, 232],
        0.85: [280, 268],
      }),
    },
  },
};
