import type { ViewInstance } from 'react-native';
import { forgetPage, readPageStart } from './pageStart';
import { lastReadAt, readFrom } from './readFrom';
import { isMoveSure, moveSoon, waitingNews } from './say';

/** By then Android can read the page below a window that has closed. */
const UNCOVERED_MS = 100;

let opener: ViewInstance | null = null;

/** Saves the last control pressed on the page: the screen reader will return there. */
export function noteOpener(pressed: ViewInstance) {
  opener = pressed;
  forgetPage();
}

export const lastOpener = () => opener;

const neighbours = new WeakMap<ViewInstance, () => ViewInstance | undefined>();

/** For a row that has just opened a sheet: finds where to continue if the row is deleted there. */
export function noteNeighbour(find: () => ViewInstance | undefined) {
  if (opener) neighbours.set(opener, find);
}

/** The control may be a row that is deleted by now. */
export function readFromOpener(pressed = opener) {
  const isGone = pressed?.isConnected === false || waitingNews().some(({ isRowGone }) => isRowGone);
  const place = isGone && pressed ? neighbours.get(pressed)?.() : pressed;
  if (isGone && !place) readPageStart();
  else readFrom(place ?? null);
}

/**
 * Called when a window opens over the page. Android returns the focus by itself, but knows no news,
 * and has nowhere to return to if the opener has unmounted, such as a row deleted there. Returns a
 * function to call when the window has closed.
 */
export function noteWindow() {
  const pressed = opener;
  return () => {
    const closedAt = Date.now();
    const goOn = () => {
      const hasMoved = isMoveSure() || lastReadAt() >= closedAt;
      const hasNews = waitingNews().length > 0;
      if (!hasMoved && (hasNews || pressed?.isConnected === false)) readFromOpener(pressed);
    };
    moveSoon(goOn, UNCOVERED_MS);
  };
}
