import type { TextInputProps } from 'react-native';

/** Input props for a name. With `maxLength`, unlike slicing, no emoji is cut in two. */
export const nameInput = {
  maxLength: 40,
  autoCapitalize: 'words',
} as const satisfies TextInputProps;
