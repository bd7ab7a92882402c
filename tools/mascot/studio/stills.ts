// Still images of Тамиро, all from the first frame of the animation.
import { writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { compile } from '../rive/compile';
import type { Character } from '../rive/description';
import { head } from '../tamiro/figure';
import { tamiro } from '../tamiro/tamiro';
import { Player, type Shot } from './player';

type Still = Omit<Shot, 'seconds'> & { readonly file: string };

/** The background of the app's icon (app.config.ts). On yellow his star would look like a hole. */
const PAPER = '#fbf7f1';

/** A square around the middle of his head, `times` as large as the head. */
const aroundHead = (times: number) => {
  const [x, y, size] = [0.5, 0.383, 0.435];
  return { left: x - (size * times) / 2, top: y - (size * times) / 2, side: size * times };
};

// Images for the app have the size of their largest use on a phone with a pixel ratio of 3.
const ofFigure: readonly Still[] = [
  // The app shows this image on top of the animation, so it needs the app's own crop.
  {
    file: 'images/mascot-full.webp',
    size: 640,
    crop: { left: 0.0995, top: 0.1601, side: 0.801 },
    type: 'image/webp',
  },
  // The whole frame: the animation replaces the system's splash in the same place.
  { file: 'images/splash.png', size: 960, score: [{ at: 0, set: { mood: 'sleeping' } }] },
];

const ofHead: readonly Still[] = [
  { file: 'images/mascot-head.webp', size: 320, crop: aroundHead(1.08), type: 'image/webp' },
  { file: 'app-icon.png', size: 1024, crop: aroundHead(1.24), background: PAPER },
  { file: 'app-icon-foreground.png', size: 1024, crop: aroundHead(1.72) },
  { file: 'notification-icon.png', size: 96, crop: aroundHead(1.06), silhouette: true },
];

const onlyHead: Character = {
  ...tamiro,
  drawing: [head],
  gazes: [],
  layers: [{ name: 'still', mix: 0, loops: { rest: { seconds: 1 } } }],
};

async function take(character: Character, stills: readonly Still[], folder: string) {
  const player = await Player.open(compile(character));
  for (const { file, ...shot } of stills) {
    const [picture = ''] = await player.shoot({ ...shot, seconds: [0] });
    const bytes = Buffer.from(picture.slice(picture.indexOf(',') + 1), 'base64');
    await writeFile(join(folder, file), bytes);
  }
  await player.close();
}

export async function drawStills(folder: string) {
  await take(tamiro, ofFigure, folder);
  await take(onlyHead, ofHead, folder);
}
