import type { ViewInstance } from 'react-native';
import { readPageStart } from './pageStart';
import { readFrom } from './readFrom';

let opener: ViewInstance | null = null;

/** What was pressed last on the page beneath: whatever it has opened sends the reader back there. */
export function noteOpener(pressed: ViewInstance) {
  opener = pressed;
}

export const lastOpener = () => opener;

/** It may have been a row that is deleted by now. */
export function readFromOpener(pressed = opener) {
  if (pressed?.isConnected === false) readPageStart();
  else readFrom(pressed);
}
