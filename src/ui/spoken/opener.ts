import type { ViewInstance } from 'react-native';
import { readPageStart } from './pageStart';
import { lastReadAt, readFrom } from './readFrom';

/** By then the reader has been taken to the next row, if there is one. */
const SETTLED_MS = 700;
/** By then an answered question has left its queue. */
const ANSWERED_MS = 1500;

let opener: ViewInstance | null = null;

/** What was pressed last on the page beneath: whatever it has opened sends the reader back there. */
export function noteOpener(pressed: ViewInstance) {
  opener = pressed;
}

export const lastOpener = () => opener;

/** It may have been a row that is deleted by now. `news` is read there first, as by `readFrom`. */
export function readFromOpener(pressed = opener, news?: string) {
  if (pressed?.isConnected === false) readPageStart('page', news);
  else readFrom(pressed, news);
}

/** For an answer that takes its own button away. Returns what to call once it has counted. */
export function noteAnswer() {
  const pressed = opener;
  const goOn = () => {
    if (pressed === opener && pressed?.isConnected === false) readPageStart('queue');
  };
  return () => void setTimeout(goOn, ANSWERED_MS);
}

/**
 * For a window over the page, as it opens. Android leads back by itself, unless the opener is gone by
 * then, such as a row that was deleted there. Returns what to call when the window has closed.
 */
export function noteWindow() {
  const pressed = opener;
  return () => {
    const closedAt = Date.now();
    const goOn = () => {
      if (pressed?.isConnected === false && lastReadAt() < closedAt) readPageStart();
    };
    setTimeout(goOn, SETTLED_MS);
  };
}
