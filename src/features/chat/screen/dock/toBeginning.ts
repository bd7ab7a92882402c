import type { TextInputInstance } from 'react-native';

/** Moves the cursor, and with it what a field of one line shows of a long text. */
export const toBeginning = (field: TextInputInstance) => field.setSelection(0, 0);
