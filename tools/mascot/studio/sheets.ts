// Contact sheets, to look at every mood, pose and move after a change.
import { writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { compile } from '../rive/compile';
import { tamiro } from '../tamiro/tamiro';
import { Player, type Score, type Shot } from './player';

const PAPER = '#fbf7f1';
const NIGHT = '#14120f';
const SKIES = [
  '#f3d9c4',
  '#bfdaec',
  '#e7c2c6',
  '#bec3e3',
  '#3d3029',
  '#24384a',
  '#3e2a33',
  '#1e2238',
];

const MOODS = ['idle', 'listening', 'thinking', 'writing', 'happy', 'sleeping'];
const POSES = ['stand', 'sit', 'walk'];
/**
 * The seconds that `film` spreads its eight frames over, counted from just after the trigger.
 */
const MOVES = { wave: 2, celebrate: 2.2, poke: 1, nod: 1.1, catch: 2.1, jump: 1.2 };
const SIZES = [40, 96, 215, 270];

type Cell = { readonly label: string; readonly background: string; readonly shot: Shot };

/**
 * Inputs set at 0 are applied before the first frame is advanced.
 */
const start = (set: Score[number]['set']): Score => [{ at: 0, set }];
/**
 * The picture is taken at second 2, which is frame 120, so the change from the default inputs has
 * had time to play out.
 */
const still = (
  label: string,
  background: string,
  set: Score[number]['set'],
  size = 200,
  second = 2,
): Cell => ({
  label,
  background,
  shot: { score: start(set), seconds: [second], size },
});

/** Eight frames of a move, most of them from its lively beginning. */
function film(move: string, seconds: number, mood: string, background: string): Cell {
  // The trigger fires at 0.5 s, so the first picture comes 0.05 s, or three frames, later. The
  // exponent above 1 narrows the early gaps: for `wave`, with 2 seconds, the pictures start at
  // 0.55 and 0.73 and end at about 2.27.
  const frames = Array.from({ length: 8 }, (_, i) => 0.55 + seconds * (i / 8) ** 1.15);
  return {
    label: `${move} (${mood})`,
    background,
    shot: {
      score: [...start({ mood }), { at: 0.5, set: { [move]: true } }],
      seconds: frames,
      size: 200,
    },
  };
}

/**
 * Each key becomes a file name. `columns` has to match how the cells are generated, so that a row
 * holds one sky, one pose or one film: six moods, four sizes, or the eight frames of a move. In
 * 'moves-in-moods' the moves and moods are paired by index, so `wave` is shown in 'idle' and
 * `jump` in 'sleeping'.
 */
const sheets: Record<string, { readonly columns: number; readonly cells: readonly Cell[] }> = {
  moods: {
    columns: 6,
    cells: [PAPER, NIGHT, ...SKIES].flatMap((sky) =>
      MOODS.map((mood) => still(mood, sky, { mood })),
    ),
  },
  poses: {
    columns: 6,
    cells: POSES.flatMap((pose) =>
      MOODS.map((mood) =>
        still(`${pose}, ${mood}`, pose === 'sit' ? NIGHT : PAPER, { pose, mood }),
      ),
    ),
  },
  moves: {
    columns: 8,
    cells: Object.entries(MOVES).map(([move, seconds]) => film(move, seconds, 'idle', PAPER)),
  },
  'moves-in-moods': {
    columns: 8,
    cells: Object.entries(MOVES).map(([move, seconds], i) =>
      film(move, seconds, MOODS[i] ?? 'idle', NIGHT),
    ),
  },
  sizes: {
    columns: 4,
    cells: [PAPER, NIGHT, ...SKIES].flatMap((sky) =>
      SIZES.map((size) => still(`${size} px`, sky, {}, size)),
    ),
  },
};

export async function drawSheets(folder: string) {
  const player = await Player.open(compile(tamiro));
  // A second page in the same browser, because the player's own page has to stay loaded for the
  // shots that follow.
  const table = await player.newPage();
  for (const [name, { columns, cells }] of Object.entries(sheets)) {
    const figures: string[] = [];
    for (const { label, background, shot } of cells) {
      // Shots are taken one after another, which keeps the figures in the order of the cells. A
      // still adds one figure, a film eight with the same label. Each shot loads the animation
      // anew, so no mood or pose carries over to the next.
      for (const picture of await player.shoot(shot))
        figures.push(
          `<figure style="background:${background}"><img src="${picture}"><figcaption>${label}</figcaption></figure>`,
        );
    }
    // Only the width matters for the layout, at 200 pixels a column. The height is a minimum,
    // since the screenshot takes in the full page. The sizes add up to 621 pixels, which fits into
    // the 800 of their four columns.
    await table.setViewportSize({ width: columns * 200, height: 200 });
    await table.setContent(`<!doctype html><style>
      body { margin: 0; display: grid; grid-template-columns: repeat(${columns}, auto); font: 12px sans-serif; color: #8a857c }
      figure { margin: 0; position: relative; display: grid; place-items: center; min-height: 100px }
      figcaption { position: absolute; left: 6px; top: 4px }
    </style>${figures.join('')}`);
    // The folder must already exist, as `writeFile` doesn't create it. An older sheet of the same
    // name is overwritten.
    await writeFile(join(folder, `${name}.png`), await table.screenshot({ fullPage: true }));
  }
  // Closes the browser, and with it the page of the table.
  await player.close();
}
