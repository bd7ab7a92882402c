import type { TextInputProps } from 'react-native';

/** How a name is typed. The field itself cuts it, so that no emoji is cut in two. */
export const nameInput = {
  maxLength: 40,
  autoCapitalize: 'words',
} as const satisfies TextInputProps;
