import { createStore } from './createStore';

const isDrawn = createStore(false);

/** The shell says so once the first screen stands. */
export const markFirstPicture = () => isDrawn.set(true);

/** Runs what the first screen can do without: as soon as that stands, and at once ever after. */
export function afterFirstPicture(work: () => void) {
  if (isDrawn.get()) return work();
  const stop = isDrawn.subscribe(() => {
    stop();
    work();
  });
}
