import { createStore, useStore } from './createStore';

const isDrawn = createStore(false);

export const useFirstPictureDrawn = () => useStore(isDrawn);
export const isFirstPictureDrawn = isDrawn.get;

/** The shell says so once the first screen stands. */
export const markFirstPicture = () => isDrawn.set(true);

/**
 * Runs what the first screen can do without: as soon as that stands, and at once ever after.
 * Returns the way to call it off.
 */
export function afterFirstPicture(work: () => void): () => void {
  if (isDrawn.get()) {
    work();
    return () => {};
  }
  const stop = isDrawn.subscribe(() => {
    stop();
    work();
  });
  return stop;
}

/** The same for work that is under way. */
export const firstPicture = () => new Promise<void>((goOn) => void afterFirstPicture(goOn));
