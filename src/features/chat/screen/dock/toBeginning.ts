import type { TextInputInstance } from 'react-native';

/** Moves the cursor to the start, which also scrolls a long text in a single-line input. */
export const toBeginning = (field: TextInputInstance) => field.setSelection(0, 0);
