/// <reference types="expo/types/metro-require" />
import type { ComponentType } from 'react';
import { ScreenOnItsWay } from '@/shell/ScreenOnItsWay';
import { later } from '@/ui/later';

// The routes as a browser gets them; `metro.config.js` hands them to the router. What a start can
// open with comes in the first script. Every other screen, also each one yet to be written, is a
// piece of its own that follows right after. A phone needs none of this: its code is on it, and a
// file is only read when something from it is first used.

type Route = { default: ComponentType };

const first = require.context(
  './routes',
  true,
  /(\/_layout|^\.\/(index|join|onboarding|\(tabs\)\/today))\.tsx$/,
);
const all = require.context('./routes', true, /\.tsx$/, 'lazy');

const following = new Map<string, Route>();
for (const file of all.keys()) {
  if (first.keys().includes(file)) continue;
  const load = async () => (await all<Promise<Route>>(file)).default;
  following.set(file, { default: later(load, ScreenOnItsWay) });
}

export const ctx = Object.assign((file: string) => following.get(file) ?? first(file), {
  keys: all.keys,
});
