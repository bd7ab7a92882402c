import { createStore, useStore } from '@/data/stores/createStore';
import { fonts } from '@/design/fonts';
import type * as phone from './fontsReady';

/** The app then renders without the missing fonts. They are swapped in later. */
const PATIENCE_MS = 4000;

const areReady = createStore(false);
let isAsked = false;

/**
 * Uses `FontFace`, since `expo-font` searches all style rules for each font. Called by
 * `prepareStart` and again by `RootLayout`.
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
