import type * as phone from '../appState';

const listeners = new Set<(active: boolean) => void>();
let active = true;

export const isAppActive: typeof phone.isAppActive = () => active;

export const onAppActiveChange: typeof phone.onAppActiveChange = (listener) => {
  listeners.add(listener);
  return () => listeners.delete(listener);
};

/** For tests: moves the app to the foreground or the background. */
export function moveApp(to: 'foreground' | 'background') {
  active = to === 'foreground';
  for (const listener of [...listeners]) listener(active);
}
