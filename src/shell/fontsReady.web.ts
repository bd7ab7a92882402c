import { createStore, useStore } from '@/data/stores/createStore';
import { fonts } from '@/design/fonts';
import type * as phone from './fontsReady';

/** A face that hasn't come by then takes its place later. */
const PATIENCE_MS = 4000;

const areReady = createStore(false);
let isAsked = false;

/**
 * The browser's own way: the package would read through all style rules for each face. A built app
 * asks before it reads its storage, and `RootLayout` once more.
 */
export const loadFonts: typeof phone.loadFonts = () => {
  if (isAsked) return;
  isAsked = true;
  const faces = Object.entries(fonts).map(([name, file]) => new FontFace(name, `url(${file})`));
  for (const face of faces) document.fonts.add(face);
  const goOn = () => areReady.set(true);
  Promise.all(faces.map((face) => face.load())).then(goOn, goOn);
  setTimeout(goOn, PATIENCE_MS);
};

export const useFontsReady: typeof phone.useFontsReady = () => useStore(areReady);
