// Тамиро at rest, in daylight from the upper left.
import type { Group, Outline, Paint, Place, Shape } from '../rive/description';
import { face } from './face';
import { BLUSH, CREAM, HONEY, LIT_CORAL, MINT, SHADED_CREAM, SHADED_MINT, SLEEVE } from './palette';
import { gift, pad, pencil } from './props';
import { oval, star } from './shapes';
import { HANDS, SIDES } from './sides';

/**
 * Builds the resting figure as a tree of groups, in which later parts lie in front of earlier
 * ones. Paired parts are written once, for the side with x above 200, and `SIDES` supplies the
 * functions that bring them to either side. The ids are the names that the tracks of moods, poses
 * and moves address, so a new id has to be carried over to them.
 */
const skin: Paint = { from: [160, 90], to: [236, 250], colors: MINT };
/**
 * The gradient runs from upper left to lower right and is not mirrored, so the light comes from
 * the same direction on both sides. A middle of [230, 336] with radius 20 gives [220, 316] to
 * [240, 356].
 */
const coral = ([x, y]: Place, radius: number): Paint => ({
  from: [x - radius * 0.5, y - radius],
  to: [x + radius * 0.5, y + radius],
  colors: LIT_CORAL,
});

const skull: Shape = {
  id: 'skull',
  fill: skin,
  outline: [
    [200, 108, 0, 44, 44],
    [279, 186, 90, 44, 30],
    [200, 240, 180, 50, 50],
    [121, 186, 270, 30, 44],
  ],
};

const trunk: Group = {
  id: 'trunk',
  pivot: [200, 344],
  parts: [
    {
      fill: { from: [160, 220], to: [236, 350], colors: SHADED_MINT },
      outline: [
        [200, 214, 0, 34, 34],
        [262, 292, 90, 40, 30],
        [200, 343, 180, 40, 40],
        [138, 292, 270, 30, 40],
      ],
    },
    {
      id: 'belly',
      fill: CREAM,
      outline: [
        [200, 230, 0, 26, 26],
        [243, 290, 90, 30, 24],
        [200, 331, 180, 28, 28],
        [157, 290, 270, 24, 30],
      ],
    },
    { fill: SHADED_CREAM, outline: oval([203, 224], 150, 52), within: 'belly' },
  ],
};

// An ear is drawn upright. At rest its three joints let it hang, the left one more than the right.
const EAR: Outline = [
  [230, 54, 0, 11, 11],
  [251, 88, 91, 19, 22],
  [243, 148, 100, 20, 0],
  [206, 148, 260, 0, 20],
  [208, 88, 272, 22, 19],
];
const DIPPED: Outline = [
  [194, 30, 0, 0, 0],
  [266, 30, 90, 0, 0],
  [266, 74, 120, 0, 8],
  [230, 93, 180, 17, 17],
  [194, 74, 240, 8, 0],
];
const HANGS = { L: [4, 30, 52], R: [8, 18, 26] } as const;
/**
 * The joints are nested, so their turns add up: the left tip leans 4 + 30 + 52 = 86 degrees, the
 * right one 52. `STANDS` in motion.ts turns them back by nearly the same angles, so the two tables
 * must change together.
 */
const ears = SIDES.map(({ side, out, at, flip }): Group => {
  const [root, middle, tip] = HANGS[side];
  const bends: Shape['bends'] = [
    [`ear${side}`, at([226, 134])],
    [`earMiddle${side}`, at([229, 104])],
    [`earTip${side}`, at([230, 72])],
  ];
  return {
    id: `ear${side}`,
    pivot: at([225, 140]),
    turned: root * out,
    parts: [
      {
        id: `earMiddle${side}`,
        pivot: at([228, 114]),
        turned: middle * out,
        parts: [{ id: `earTip${side}`, pivot: at([230, 90]), turned: tip * out, parts: [] }],
      },
      { id: `earLine${side}`, outline: flip(EAR), fill: skin, bends },
      { outline: flip(DIPPED), fill: coral(at([230, 74]), 26), bends, within: `earLine${side}` },
    ],
  };
});

const hairClip: Shape = { outline: star([234, 137], 16), fill: HONEY };

const SHOULDER: Place = [246, 240];
/**
 * One end follows the trunk and the other the hand, so the arm stretches to wherever the hand
 * goes. The outline ends at the mirrored right hand but bends with `HANDS[side]`, which requires
 * the hands to rest as mirror images.
 */
const arms = SIDES.map(
  ({ side, at, flip }): Shape => ({
    open: true,
    outline: flip([
      [...SHOULDER, 42, 0, 24],
      [...HANDS.R, 90, 0, 0],
    ]),
    line: [{ from: [200, 236], to: [200, 276], colors: SLEEVE }, 24.5],
    bends: [
      ['trunk', at(SHOULDER)],
      [`hand${side}`, HANDS[side]],
    ],
  }),
);

const held = { L: pad, R: pencil };
/**
 * What a hand holds belongs to its group and moves with it, and comes first so that the palm
 * covers it.
 */
const hands = SIDES.map(
  ({ side }): Group => ({
    id: `hand${side}`,
    pivot: HANDS[side],
    parts: [held[side], { outline: oval(HANDS[side], 26, 26), fill: coral(HANDS[side], 13) }],
  }),
);

const FOOT: Outline = [
  [228, 320, 4, 13, 13],
  [257, 338, 92, 10, 8],
  [230, 352, 180, 14, 14],
  [203, 338, 270, 8, 10],
];
/**
 * The sole lies over the foot and stays hidden until the sitting pose gives it a size.
 */
const feet = SIDES.map(
  ({ side, at, flip }): Group => ({
    id: `foot${side}`,
    pivot: at([230, 346]),
    parts: [
      { outline: flip(FOOT), fill: coral(at([230, 336]), 20) },
      {
        id: `sole${side}`,
        pivot: at([230, 337]),
        hidden: true,
        parts: [{ outline: oval(at([230, 337]), 30, 16), fill: BLUSH }],
      },
    ],
  }),
);

/**
 * The ears come first so that the skull covers their roots.
 */
export const head: Group = {
  id: 'head',
  pivot: [200, 232],
  parts: [...ears, skull, hairClip, face],
};

/**
 * The feet are outside the torso, so a mood can tilt or lift the torso while they stay on the
 * ground. Tracks on `hero` move everything.
 */
export const figure: Group = {
  id: 'hero',
  pivot: [200, 352],
  parts: [
    {
      id: 'torso',
      pivot: [200, 344],
      parts: [
        trunk,
        ...arms,
        head,
        gift,
        ...hands, // in front of the head, unlike the arms: a hand can touch the face
      ],
    },
    ...feet,
  ],
};
