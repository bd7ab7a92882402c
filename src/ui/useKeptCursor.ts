import type { TextInputProps } from 'react-native';

/** On a phone, a text field keeps its cursor when `value` differs from what was typed. */
export const useKeptCursor = (): Pick<TextInputProps, 'onChange'> => ({});
