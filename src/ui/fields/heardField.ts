import type { TextInputProps } from 'react-native';

/** Android reads what stands in a field in place of its name, which comes after it here. */
export function heardField({ accessibilityLabel, accessibilityHint, value }: TextInputProps) {
  const hint = [value && accessibilityLabel, accessibilityHint].filter(Boolean).join('. ');
  return { accessibilityHint: hint || undefined };
}
