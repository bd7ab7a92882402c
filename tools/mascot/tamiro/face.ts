// The face and its expressions. All of them change the same few outlines, so any two can blend.
import type { Group, Outline, Outlines, Place, Smooth, Times } from '../rive/description';
import { change } from '../rive/timelines';
import { CORAL, INK, WHITE } from './palette';
import { oval } from './shapes';

/**
 * Draws the eyes, mouth, cheeks and tongue, and turns a timeline of expressions into timed
 * outlines for the same shapes. Two tables hold the forms of an eye and of the mouth as four
 * points around a middle, and `around` moves a form to its place on the face. `expressions` does
 * this for each moment it is given. The keys it returns equal the ids of the drawn shapes, so an
 * id has to be renamed in both places.
 */
const EYES: { readonly L: Place; readonly R: Place } = { L: [165, 181], R: [235, 181] };
const MOUTH: Place = [200, 196];

/** Points around the middle of an eye or the mouth. */
type Line = readonly [left: Smooth, top: Smooth, right: Smooth, bottom: Smooth];
/**
 * A function is needed for a form that differs between the two eyes. It receives the sign of the x
 * direction towards the nose.
 */
type EyeLine = Line | ((inwards: 1 | -1) => Line);

/**
 * Each form keeps four points in the same order, which lets one blend into another. In `beaming`
 * and `closed` the top and bottom points coincide, so the outline doubles back on itself and shows
 * as a curve drawn by the eye's 5 wide line.
 */
const EYE = {
  open: oval([0, 0], 21, 29),
  wide: oval([0, -1], 23, 32),
  focused: [
    [-10, 1, -90, 7, 6],
    [0, -9, 0, 7, 7],
    [10, 1, 90, 6, 7],
    [0, 12, 180, 6, 6],
  ],
  beaming: [
    [-12.5, 4, -80, -6, 6],
    [0, -7, 0, 7, 7],
    [12.5, 4, 80, 6, -6],
    [0, -7, 180, 7, 7],
  ],
  closed: [
    [-12.5, -1, -112, 6, -6],
    [0, 7, 0, 7, 7],
    [12.5, -1, 112, -6, 6],
    [0, 7, 180, 7, 7],
  ],
  // An angle whose tip points to the nose. The left and right slots share the tip: for the left
  // eye at x 165 it lies at 174, for the right eye at 235 it lies at 226.
  squeezed: (inwards) =>
    inwards === 1
      ? [
          [9, 0, -90, 0, 0],
          [-9, -9, 0, 0, 0],
          [9, 0, 90, 0, 0],
          [-9, 9, 180, 0, 0],
        ]
      : [
          [-9, 0, -90, 0, 0],
          [9, -9, 0, 0, 0],
          [-9, 0, 90, 0, 0],
          [9, 9, 180, 0, 0],
        ],
} as const satisfies Record<string, EyeLine>;

const LIPS = {
  smile: [
    [-10, -2, 62, -5, 5],
    [0, 4, 0, 5, 5],
    [10, -2, 118, -5, 5],
    [0, 4, 180, 5, 5],
  ],
  small: [
    [-9, -1, 58, -4, 4],
    [0, 3, 0, 4, 4],
    [9, -1, 122, -4, 4],
    [0, 3, 180, 4, 4],
  ],
  tiny: [
    [-6, 0, 58, -3, 3],
    [0, 3.5, 0, 3, 3],
    [6, 0, 122, -3, 3],
    [0, 3.5, 180, 3, 3],
  ],
  laugh: [
    [-15, -4, 80, -9, 0],
    [0, -2, 0, 8, 8],
    [15, -4, 100, 0, 9],
    [0, 14, 180, 9, 9],
  ],
  ajar: [
    [-8, -2, 75, -5, 0],
    [0, -1, 0, 4, 4],
    [8, -2, 105, 0, 5],
    [0, 7, 180, 5, 5],
  ],
  round: [
    [-4, 2, 90, -3, -3],
    [0, -2, 0, 3, 3],
    [4, 2, 90, 3, 3],
    [0, 7, 180, 3, 3],
  ],
  musing: [
    [-4, 0, 62, -4, 4],
    [3, 4, 0, 4, 4],
    [10, -2, 118, -5, 5],
    [3, 4, 180, 4, 4],
  ],
} as const satisfies Record<string, Line>;

/**
 * Only the position is shifted, because directions and handle lengths do not depend on where a
 * point lies.
 */
const around = (line: readonly Smooth[], [x, y]: Place): Outline =>
  line.map(([dx, dy, direction, before, after]) => [x + dx, y + dy, direction, before, after]);

export type Expression = { readonly eyes: keyof typeof EYE; readonly mouth: keyof typeof LIPS };

const eyeLine = (side: 'L' | 'R', name: keyof typeof EYE): Outline => {
  const line: EyeLine = EYE[name];
  return around(typeof line === 'function' ? line(side === 'L' ? 1 : -1) : line, EYES[side]);
};

/** The outlines of the face over time. */
export const expressions = (times: Times<Expression>): Outlines => ({
  eyeLineL: change(times, ({ eyes }) => eyeLine('L', eyes)),
  eyeLineR: change(times, ({ eyes }) => eyeLine('R', eyes)),
  mouth: change(times, ({ mouth }) => around(LIPS[mouth], MOUTH)),
});

/**
 * `within` refers to the eye's outline by id, so both highlights depend on the name that
 * `expressions` also uses as a key.
 */
const eyes = (['L', 'R'] as const).map((side): Group => {
  const [x, y] = EYES[side];
  const within = `eyeLine${side}`;
  return {
    id: `eye${side}`,
    pivot: [x, y + 4],
    parts: [
      { id: within, outline: eyeLine(side, 'open'), fill: INK, line: [INK, 5] },
      { outline: oval([x - 3, y - 5.5], 9.5, 11), fill: WHITE, within },
      { outline: oval([x + 3.5, y + 7], 5, 5), fill: '#8a86b8', within },
    ],
  };
});

/**
 * The cheeks stay outside `features`, so they keep still when a mood shifts the eyes and mouth to
 * look somewhere. The tongue comes before the mouth and therefore lies behind it.
 */
export const face: Group = {
  id: 'face',
  pivot: [200, 184],
  parts: [
    { outline: oval([143, 204], 24, 15), fill: CORAL, within: 'skull' },
    { outline: oval([257, 204], 24, 15), fill: CORAL, within: 'skull' },
    {
      id: 'features',
      pivot: [200, 184],
      parts: [
        ...eyes,
        {
          id: 'tongue',
          pivot: [204, 199],
          hidden: true,
          parts: [
            {
              outline: [
                [198, 198],
                [210, 197],
                [210, 203, 90, 3, 4],
                [204.5, 208, 180, 3, 3],
                [199, 203, 270, 4, 3],
              ],
              fill: CORAL,
            },
          ],
        },
        { id: 'mouth', outline: around(LIPS.smile, MOUTH), fill: INK, line: [INK, 5] },
        { outline: oval([200, 211], 20, 13), fill: CORAL, within: 'mouth' },
      ],
    },
  ],
};
