import '@expo/metro-runtime';
import { registerRootComponent } from 'expo';
import { App } from 'expo-router/build/qualified-entry';
import { prepareStart } from '@/shell/prepareStart';

// The app's entry as a browser gets it; `metro.config.js` puts it in the place of the router's own.
// That would draw before storage has been read, again and again, and in slices of 5 ms. A phone asks
// for its first screen through `+native-intent.ts`.
async function start() {
  const opening = await prepareStart();
  if (opening && location.pathname === '/') history.replaceState(null, '', opening);
}

start().finally(() => registerRootComponent(App));
