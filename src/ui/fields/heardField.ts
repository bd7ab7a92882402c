import type { TextInputProps } from 'react-native';

/** Android reads a filled field's value instead of its label, which follows here as a hint. */
export function heardField({ accessibilityLabel, accessibilityHint, value }: TextInputProps) {
  const hint = [value && accessibilityLabel, accessibilityHint].filter(Boolean).join('. ');
  return { accessibilityHint: hint || undefined };
}
