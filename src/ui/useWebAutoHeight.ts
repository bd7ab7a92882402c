import type { TextInputProps, TextStyle } from 'react-native';

type AutoHeight = { input: TextInputProps; style: TextStyle };

/** A phone's text field grows with its text by itself. */
export const useWebAutoHeight = (): AutoHeight => ({ input: {}, style: {} });
