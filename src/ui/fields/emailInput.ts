import type { TextInputProps } from 'react-native';

export const SAMPLE_EMAIL = 'name@example.ru';

/** Input props for an email address: its own keyboard, and autofill by the password manager. */
export const emailInput = {
  placeholder: SAMPLE_EMAIL,
  keyboardType: 'email-address',
  autoComplete: 'email',
  autoCapitalize: 'none',
  autoCorrect: false,
  spellCheck: false,
} as const satisfies TextInputProps;
