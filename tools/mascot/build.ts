// `npm run mascot` makes everything that shows Тамиро from his description: the animation
// and the pictures that stand still. `npm run mascot -- <folder>` also lays out contact
// sheets of every mood, pose and move there: look at them after a change.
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
