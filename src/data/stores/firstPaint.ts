import { createStore, useStore } from './createStore';

const isDrawn = createStore(false);

export const useFirstPaintDone = () => useStore(isDrawn);
export const isFirstPaintDone = isDrawn.get;

/** Called by the shell once the first screen is rendered. */
export const markFirstPaint = () => isDrawn.set(true);

/**
 * Runs work that the first screen doesn't need: once it is rendered, or at once if it already is.
 * Returns a function that cancels it.
 */
export function afterFirstPaint(work: () => void): () => void {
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
export const firstPaint = () => new Promise<void>((goOn) => void afterFirstPaint(goOn));
