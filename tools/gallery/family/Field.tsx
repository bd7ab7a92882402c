/*
 * A controlled text input whose label doubles as its placeholder and its accessible name.
 */
import { TextInput } from 'react-native';
import { text, useThemeColor } from '@/design';

type Props = { label: string; value: string; onChange: (value: string) => void };

export function Field({ label, value, onChange }: Props) {
  // The theme's label colour is renamed because the prop already takes that name.
  const { label: color, chevron } = useThemeColor();
  return (
    <TextInput
      accessibilityLabel={label}
      placeholder={label}
      value={value}
      onChangeText={onChange}
      style={[text.body, { color, padding: 8, borderBottomWidth: 1, borderColor: chevron }]}
    />
  );
}
