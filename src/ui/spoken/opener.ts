import type { ViewInstance } from 'react-native';
import { readFrom } from './readFrom';

let opener: ViewInstance | null = null;

/** What was pressed last on the page beneath: whatever it has opened sends the reader back there. */
export function noteOpener(pressed: ViewInstance) {
  opener = pressed;
}

export const lastOpener = () => opener;

export const readFromOpener = () => readFrom(opener);
