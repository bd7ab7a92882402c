import type { ViewInstance } from 'react-native';
import { forgetPage, readPageStart } from './pageStart';
import { lastReadAt, readFrom } from './readFrom';
import { isMoveSure, moveSoon, waitingNews } from './say';

/** By then Android can read the page beneath a window that has closed. */
const UNCOVERED_MS = 100;

let opener: ViewInstance | null = null;

/** What was pressed last on the page beneath: whatever it has opened sends the reader back there. */
export function noteOpener(pressed: ViewInstance) {
  opener = pressed;
  forgetPage();
}

export const lastOpener = () => opener;

const neighbours = new WeakMap<ViewInstance, () => ViewInstance | undefined>();

/** For a row that has just opened a sheet: finds where to go on if the row is deleted there. */
export function noteNeighbour(find: () => ViewInstance | undefined) {
  if (opener) neighbours.set(opener, find);
}

/** It may have been a row that is deleted by now. `news` is read there first, as by `readFrom`. */
export function readFromOpener(pressed = opener, news?: string) {
  const isGone = pressed?.isConnected === false || waitingNews().some(({ isRowGone }) => isRowGone);
  const place = isGone && pressed ? neighbours.get(pressed)?.() : pressed;
  if (isGone && !place) readPageStart('page', news);
  else readFrom(place ?? null, news);
}

/**
 * For a window over the page, as it opens. Android leads back by itself, but there is nowhere to go
 * back to if the opener is gone by then, such as a row that was deleted there, and it knows no news.
 * Returns what to call when the window has closed.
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
