import { createStore, useStore } from './createStore';

const isPainted = createStore(false);

export const useFirstPaintDone = () => useStore(isPainted);
export const isFirstPaintDone = isPainted.get;

/** Called by the shell once the first screen is rendered. */
export const markFirstPaint = () => isPainted.set(true);

/**
 * Runs work that the first screen doesn't need: once it is rendered, or at once if it already is.
 * Returns a function that cancels it.
 */
export function afterFirstPaint(work: () => void): () => void {
  if (isPainted.get()) {
    work();
    return () => {};
  }
  const stop = isPainted.subscribe(() => {
    stop();
    work();
  });
  return stop;
}

/** The same as a promise. */
export const firstPaint = () => new Promise<void>((goOn) => void afterFirstPaint(goOn));
