// `npm run mascot` builds all pictures of Тамиро from his description: the animation and the still
// images. `npm run mascot -- <folder>` also saves contact sheets of every mood, pose and move
// there. Look at them after a change.
import { mkdirSync, writeFileSync } from 'node:fs';
import { compile } from './rive/compile';
import { drawSheets } from './studio/sheets';
import { drawStills } from './studio/stills';
import { tamiro } from './tamiro/tamiro';

const [, , sheetFolder] = process.argv;

mkdirSync('public/rive', { recursive: true });
mkdirSync('assets/images', { recursive: true });
writeFileSync('public/rive/tamiro-mascot.riv', compile(tamiro));
await drawStills('assets');
if (sheetFolder) await drawSheets(sheetFolder);
