import type { ComponentRef, Ref } from 'react';
import { StyleSheet, TextInput, type TextInputProps } from 'react-native';
import { useThemeColor } from '@/design';
import { noRing } from '@/ui/noRing';
import { heardField } from './heardField';

export type InputRef = ComponentRef<typeof TextInput>;

type Props = TextInputProps & { ref?: Ref<InputRef> };

/** A bare text input: the field around it shows where it ends. */
export function BareInput({ submitBehavior, style, ...rest }: Props) {
  const { label, chevron, ink } = useThemeColor();
  return (
    <TextInput
      placeholderTextColor={chevron}
      cursorColor={ink}
      selectionHandleColor={ink}
      // Android paints the selection behind the text, which has the same colour.
      selectionColor={`${ink}40`}
      underlineColorAndroid="transparent"
      submitBehavior={submitBehavior}
      // Browsers know only this older prop.
      blurOnSubmit={submitBehavior !== 'submit'}
      {...rest}
      {...heardField(rest)}
      style={[styles.input, { color: label }, style]}
    />
  );
}

const styles = StyleSheet.create({
  input: { padding: 0, margin: 0, borderWidth: 0, ...noRing },
});
