import type { ScrollViewProps } from 'react-native';

/** With the keyboard up, a tap reaches the row's control and doesn't merely put the keyboard away. */
export const TAPS_WHILE_TYPING: Pick<ScrollViewProps, 'keyboardShouldPersistTaps'> = {
  keyboardShouldPersistTaps: 'handled',
};
