import { createStore, useStore } from './createStore';

const isDrawn = createStore(false);

export const useFirstPictureDrawn = () => useStore(isDrawn);
export const isFirstPictureDrawn = isDrawn.get;

/** Called by the shell once the first screen is rendered. */
export const markFirstPicture = () => isDrawn.set(true);

/**
 * Runs work that the first screen doesn't need: once it is rendered, or at once if it already is.
 * Returns a function that cancels it.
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

/** The same as a promise. */
export const firstPicture = () => new Promise<void>((goOn) => void afterFirstPicture(goOn));
