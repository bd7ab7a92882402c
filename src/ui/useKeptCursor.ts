import type { TextInputProps } from 'react-native';

/** A phone's text field keeps its cursor when it is given back other text than was typed. */
export const useKeptCursor = (): Pick<TextInputProps, 'onChange'> => ({});
