import { isLoaded, loadAsync } from 'expo-font';
import { createStore, useStore } from '@/data/stores/createStore';
import { fonts } from '@/design/fonts';

// A phone has them built in.
const areReady = createStore(Object.keys(fonts).every(isLoaded));

/** `useFonts` would ask only after the router's first draws, which the download can run beside. */
export function loadFonts() {
  const goOn = () => areReady.set(true);
  // With a face missing, the system's own one takes its place.
  loadAsync(fonts).then(goOn, goOn);
}

export const useFontsReady = () => useStore(areReady);
