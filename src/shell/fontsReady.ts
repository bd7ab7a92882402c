import { isLoaded, loadAsync } from 'expo-font';
import { createStore, useStore } from '@/data/stores/createStore';
import { fonts } from '@/design/fonts';

// True from the start on phones, where the fonts are part of the app.
const areReady = createStore(Object.keys(fonts).every(isLoaded));

/** Starts earlier than `useFonts` would: in parallel with the router's first renders. */
export function loadFonts() {
  const goOn = () => areReady.set(true);
  // If a font can't be loaded, the system's font is used.
  loadAsync(fonts).then(goOn, goOn);
}

export const useFontsReady = () => useStore(areReady);
