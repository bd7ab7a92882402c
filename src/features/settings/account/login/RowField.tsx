/*
 * Renders a labelled text input as a row, with a FocusArea around it that works on the same input
 * through a shared ref. The visible label is also the spoken one.
 */
import { type RefObject, useRef } from 'react';
import { TextInput, type TextInputProps } from 'react-native';
import { useThemeColor } from '@/design';
import type { InputRef } from '@/ui/fields/EntryInput';
import { FocusArea } from '@/ui/fields/FocusArea';
import { InputRow, inputStyles } from '@/ui/settings/form';

/**
 * `style` is left out because the row sets its own; other settings are spread after the defaults
 * and can replace them, even the spoken label.
 */
type Props = Omit<TextInputProps, 'style'> & {
  label: string;
  ref?: RefObject<InputRef | null>;
};

/** A row of a group that one writes in. */
export function RowField({ label, ref, ...settings }: Props) {
  const palette = useThemeColor();
  const ownRef = useRef<InputRef>(null);
  // The caller's ref wins if there is one, and both FocusArea and TextInput must get the same.
  const input = ref ?? ownRef;
  return (
    <FocusArea input={input}>
      <InputRow label={label}>
        <TextInput
          ref={input}
          accessibilityLabel={label}
          placeholderTextColor={palette.tertiaryLabel}
          cursorColor={palette.ink}
          {...settings}
          style={[inputStyles.input, { color: palette.label }]}
        />
      </InputRow>
    </FocusArea>
  );
}
