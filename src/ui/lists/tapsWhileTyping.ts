import type { ScrollViewProps } from 'react-native';

/** With the keyboard open, a tap on a row works at once instead of only closing the keyboard. */
export const TAPS_WHILE_TYPING: Pick<ScrollViewProps, 'keyboardShouldPersistTaps'> = {
  keyboardShouldPersistTaps: 'handled',
};
