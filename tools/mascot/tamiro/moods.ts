// Moods: how the head, hands and ears move for as long as a mood lasts.
import type { Timeline, Tracks } from '../rive/description';
import { change } from '../rive/timelines';
import { ear, hand, size } from './motion';
import { PAGE, writing } from './writing';

/** One breath: the trunk expands, and the head moves with it. */
function breath(seconds: number, depth: number, breaths = 1): Tracks {
  // `seconds` is the length of one breath, so a mood has to last `seconds * breaths`. Breathing in
  // takes 45 percent of it. Three breaths of 3.6 give keys at 0, 1.62, 3.6, 5.22, 7.2 and 8.82;
  // the last breath flows out towards the key at 0 when the loop of 10.8 starts again.
  const times: Record<number, number> = {};
  for (let i = 0; i < breaths; i++)
    Object.assign(times, { [i * seconds]: 0, [(i + 0.45) * seconds]: 1 });
  // The head is beside the trunk in the tree, not inside it, and would not rise by itself. At the
  // fullest moment a depth of 0.02 gives a width of 1.02, a height of 1.012 and a head 1.8 higher.
  return {
    'trunk.scaleX': change(times, (full) => 1 + full * depth),
    'trunk.scaleY': change(times, (full) => 1 + full * depth * 0.6),
    'head.y': change(times, (full) => -full * depth * 90),
  };
}

/**
 * Grows past its full size, settles and shrinks away again. The second zero, at `from`, keeps it
 * invisible until then instead of letting it grow from the start. `to` must lie after `from +
 * 0.38`, and `to + 0.2` inside the loop: the last bubble is gone at 3.9 of 4.2 seconds.
 */
const popsUp = (id: string, from: number, to: number): Tracks =>
  size(id, { 0: 0, [from]: 0, [from + 0.22]: 1.15, [from + 0.38]: 1, [to]: 1, [to + 0.2]: 0 });

/**
 * Floats from 12 below its drawn place to 14 above it while it sways and turns, 2.6 seconds in
 * all. The way back down happens at size 0, so nobody sees it. The three starts in `sleeping`
 * overlap, and the last ends at 4.4, inside the 5.2 of the loop. With `at` 0 the first two keys
 * fall together, which is harmless because their values are equal.
 */
const rises = (id: string, at: number): Tracks => ({
  ...size(id, { 0: 0, [at]: 0, [at + 0.7]: 1, [at + 2]: 1, [at + 2.6]: 0 }),
  [`${id}.y`]: { 0: 12, [at]: 12, [at + 2.6]: -14 },
  [`${id}.x`]: { 0: -5, [at]: -5, [at + 0.9]: 4, [at + 1.8]: -3, [at + 2.6]: 5 },
  [`${id}.rotation`]: { 0: -8, [at]: -8, [at + 0.9]: 8, [at + 1.8]: -6, [at + 2.6]: 6 },
});

/**
 * Each mood repeats after its `seconds`, so tracks need no closing key. Order matters within
 * `tracks`, since a later entry replaces an earlier one of the same name: in `sleeping`, the
 * mood's own `head.y` takes the place of the one from `breath`. Hand places are points in the
 * drawing, which `hand` turns into distances from rest. The last argument of `ear` repeats the
 * length of the mood, so that the delayed keys of the outer joints wrap round within the loop.
 */
export const moods: Record<string, Timeline> = {
  idle: {
    seconds: 10.8,
    tracks: {
      ...breath(3.6, 0.02, 3),
      'head.rotation': { 0: 0, 4.4: 0, 5.2: 3.5, 7.4: 3, 8.2: 0 },
      ...ear(
        'L',
        { 0: 0, 1.8: 0.06, 3.6: 0, 4.5: 0, 5.1: 0.3, 5.9: 0.12, 7.4: 0.14, 8.2: 0 },
        0.12,
        10.8,
      ),
      ...ear(
        'R',
        { 0: 0, 1.8: -0.1, 3.6: 0, 6.2: 0, 6.32: -0.5, 6.48: 0.2, 6.64: -0.2, 6.85: 0, 9: -0.1 },
        0.06,
        10.8,
      ),
      ...hand('R', {
        0: [265, 288],
        1.8: [267, 287],
        3.6: [265, 288],
        5.4: [267, 287],
        7.2: [265, 288],
        9: [267, 287],
      }),
      ...hand('L', {
        0: [135, 288],
        1.8: [133, 287],
        3.6: [135, 288],
        5.4: [133, 287],
        7.2: [135, 288],
        9: [133, 287],
      }),
    },
  },
  /** `idle` as a still picture, at which the player can stop. Only the eyes blink now and then. */
  still: { seconds: 1 },
  listening: {
    seconds: 4.8,
    tracks: {
      ...breath(2.4, 0.015, 2),
      'torso.rotation': { 0: 3, 2.4: 4 },
      'head.rotation': { 0: 7, 1.6: 9, 3.2: 7.5 },
      ...hand('R', { 0: [287, 168], 2.4: [288, 165] }),
      ...ear(
        'L',
        { 0: 0.9, 1.2: 1, 1.9: 0.95, 2.05: 0.7, 2.2: 1, 2.35: 0.85, 2.5: 0.95 },
        0.05,
        4.8,
      ),
      ...ear('R', { 0: 0.85, 2.4: 0.95, 4: 0.85 }, 0.05, 4.8),
    },
  },
  thinking: {
    seconds: 4.2,
    tracks: {
      ...breath(4.2, 0.015),
      'torso.rotation': { 0: -2, 2.1: -1 },
      'head.rotation': { 0: -6, 2.1: -4 },
      'features.x': { 0: 8, 2: 9, 2.3: 5, 3.8: 5 },
      'features.y': { 0: -7, 2: -8, 2.3: -8, 3.8: -7 },
      ...hand('R', {
        0: [224, 232],
        0.5: [224, 228],
        1: [224, 232],
        1.5: [224, 228],
        2: [224, 232],
      }),
      ...hand('L', { 0: [172, 292] }),
      ...ear('L', { 0: -0.35, 2.1: -0.2 }, 0.1, 4.2),
      ...ear('R', { 0: 0.7, 2.1: 0.9 }, 0.1, 4.2),
      ...popsUp('bubbleA', 0.2, 3.5),
      ...popsUp('bubbleB', 0.55, 3.6),
      ...popsUp('bubbleC', 0.9, 3.7),
    },
  },
  writing: {
    seconds: PAGE.seconds,
    tracks: {
      ...breath(PAGE.seconds, 0.012),
      ...writing(),
      'head.rotation': { 0: 4, 1.2: 1, 1.6: 4, 2.8: 1, 3.2: 4, 3.9: 2, 4.3: -3, 4.9: -2, 5.3: 4 },
      'features.x': { 0: -4, 1.3: 4, 1.6: -4, 2.8: 3, 3.1: -4, 3.9: 1, 4.3: 0, 4.9: 0, 5.3: -4 },
      'features.y': { 0: 8, 3.9: 8, 4.25: 0, 4.9: 0, 5.3: 8 },
      ...ear('L', { 0: -0.1, 3.9: 0, 4.3: 0.5, 4.9: 0.4, 5.3: 0 }, 0.08, PAGE.seconds),
      ...ear('R', { 0: 0.1, 3.9: 0.1, 4.3: 0.5, 4.9: 0.4, 5.3: 0.1 }, 0.08, PAGE.seconds),
    },
  },
  happy: {
    seconds: 1.6,
    tracks: {
      'torso.rotation': { 0: -4, 0.8: 4 },
      'head.rotation': { 0: -3, 0.8: 3 },
      'head.y': { 0: 0, 0.4: -4, 0.8: 0, 1.2: -4 },
      'trunk.scaleX': { 0: 1.03, 0.4: 0.98, 0.8: 1.03, 1.2: 0.98 },
      'trunk.scaleY': { 0: 0.97, 0.4: 1.03, 0.8: 0.97, 1.2: 1.03 },
      ...hand('R', { 0: [282, 250], 0.4: [288, 232], 0.8: [280, 250], 1.2: [288, 232] }),
      ...hand('L', { 0: [120, 250], 0.4: [112, 232], 0.8: [118, 250], 1.2: [112, 232] }),
      ...ear('L', { 0: 0.6, 0.4: 0.1, 0.8: 0.6, 1.2: 0.1 }, 0.08, 1.6),
      ...ear('R', { 0: 0.7, 0.4: 0, 0.8: 0.7, 1.2: 0 }, 0.08, 1.6),
    },
  },
  sleeping: {
    seconds: 5.2,
    tracks: {
      ...breath(5.2, 0.04),
      'torso.rotation': { 0: 2 },
      'head.rotation': { 0: 8, 2.4: 6 },
      'head.y': { 0: 7, 2.4: 2 },
      'features.y': { 0: 7, 2.4: 5 },
      ...hand('R', { 0: [226, 290], 2.4: [228, 288] }),
      ...hand('L', { 0: [174, 290], 2.4: [172, 288] }),
      ...ear('L', { 0: -0.6, 2.4: -0.5 }, 0.2, 5.2),
      ...ear('R', { 0: -1.1, 2.4: -0.95 }, 0.2, 5.2),
      ...rises('snoreA', 0),
      ...rises('snoreB', 0.9),
      ...rises('snoreC', 1.8),
    },
  },
};
