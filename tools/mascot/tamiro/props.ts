// Things that appear for a time, in his hands and in the air around him.
import type { Group, Place } from '../rive/description';
import { AIR, CORAL, HONEY, INK, SHADED_MINT, WHITE } from './palette';
import { oval, star } from './shapes';
import { HANDS } from './sides';

export const pencil: Group = {
  id: 'pencil',
  pivot: HANDS.R,
  turned: 24,
  hidden: true,
  parts: [
    {
      outline: [
        [260.5, 254, 3],
        [269.5, 254, 3],
        [269.5, 299],
        [260.5, 299],
      ],
      fill: HONEY,
    },
    {
      outline: [
        [260.5, 299],
        [269.5, 299],
        [265, 311, 1],
      ],
      fill: INK,
    },
  ],
};

/** The place of the pencil's tip, relative to the hand that holds it. */
export const PENCIL_TIP: Place = [-9, 21];

/** The lines on his page: where they appear, and the second at which he begins each. */
export const LINES = [
  { id: 'lineA', start: 0.15, from: 177, to: 224, y: 274 },
  { id: 'lineB', start: 1.65, from: 177, to: 216, y: 287 },
  { id: 'lineC', start: 3.1, from: 177, to: 204, y: 300 },
] as const;

/** How far the left hand moves from its resting place to hold the pad. */
export const HOLDING: Place = [24, 10];
const [right, down] = HOLDING;

export const pad: Group = {
  id: 'pad',
  pivot: HANDS.L,
  hidden: true,
  parts: [
    {
      outline: [
        [164 - right, 258 - down, 7],
        [236 - right, 258 - down, 7],
        [236 - right, 316 - down, 7],
        [164 - right, 316 - down, 7],
      ],
      fill: WHITE,
      line: [SHADED_MINT[1], 4],
    },
    ...LINES.map(
      ({ id, from, to, y }): Group => ({
        id,
        pivot: [from - right, y - down],
        hidden: true,
        parts: [
          {
            open: true,
            outline: [
              [from - right, y - down],
              [to - right, y - down],
            ],
            line: [AIR, 4],
          },
        ],
      }),
    ),
  ],
};

const bubble = (id: string, at: Place, size: number): Group => ({
  id,
  pivot: at,
  hidden: true,
  parts: [{ outline: oval(at, size, size), fill: AIR }],
});

const snore = (id: string, [x, y]: Place, size: number): Group => ({
  id,
  pivot: [x, y],
  hidden: true,
  parts: [
    {
      open: true,
      outline: [
        [x - size, y - size],
        [x + size, y - size],
        [x - size, y + size],
        [x + size, y + size],
      ],
      line: [AIR, 3 + size / 4],
    },
  ],
});

const spark = (id: string, at: Place, size: number, fill: string): Group => ({
  id,
  pivot: at,
  hidden: true,
  parts: [{ outline: star(at, size), fill }],
});

export const gift = spark('gift', [200, 262], 19, HONEY);

// On Today, the phone's edge cuts off everything to the right of 332.
export const air: Group = {
  id: 'air',
  pivot: [200, 200],
  parts: [
    bubble('bubbleA', [284, 124], 11),
    bubble('bubbleB', [297, 100], 17),
    bubble('bubbleC', [313, 70], 27),
    snore('snoreA', [267, 90], 6),
    snore('snoreB', [287, 66], 8.5),
    snore('snoreC', [311, 42], 11),
  ],
};

export const sparks: readonly Group[] = [
  spark('sparkA', [72, 118], 18, HONEY),
  spark('sparkB', [128, 36], 14, CORAL),
  spark('sparkC', [262, 28], 16, HONEY),
  spark('sparkD', [330, 108], 15, AIR),
  spark('sparkE', [60, 214], 15, CORAL),
  spark('sparkF', [340, 208], 17, HONEY),
];
