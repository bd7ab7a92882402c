import type { TextInputProps, TextStyle } from 'react-native';

type AutoHeight = { input: TextInputProps; style: TextStyle };

/** On a phone, a text field grows with its text anyway. */
export const useWebAutoHeight = (): AutoHeight => ({ input: {}, style: {} });
