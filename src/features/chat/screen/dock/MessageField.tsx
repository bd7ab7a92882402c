import type { Ref } from 'react';
import { StyleSheet, TextInput, type TextInputInstance } from 'react-native';
import { useStorePart } from '@/data/stores/createStore';
import { fontFamily, spacing, useThemeColor } from '@/design';
import { noRing } from '@/ui/noRing';
import type { Composer } from './createComposer';
import { onOneLine } from './onOneLine';

type Props = {
  ref: Ref<TextInputInstance>;
  composer: Composer;
  placeholder: string;
  onSubmit: () => void;
};

/**
 * The only component that re-renders on each keystroke. It stays editable while a message is being
 * sent, because Android hides the keyboard of a field that isn't.
 */
export function MessageField({ ref, composer, placeholder, onSubmit }: Props) {
  const palette = useThemeColor();
  const text = useStorePart(composer.state, (state) => state.text);

  return (
    <TextInput
      ref={ref}
      value={onOneLine(text)}
      onChangeText={composer.setText}
      onSubmitEditing={onSubmit}
      placeholder={placeholder}
      placeholderTextColor={palette.tertiaryLabel}
      accessibilityLabel="Сообщение для Тамиро"
      cursorColor={palette.ink}
      autoComplete="off"
      returnKeyType="send"
      submitBehavior="submit"
      // The browser's equivalent of `submitBehavior`.
      blurOnSubmit={false}
      style={[styles.field, { color: palette.label }]}
    />
  );
}

const styles = StyleSheet.create({
  field: {
    flex: 1,
    minWidth: 0,
    height: 44,
    paddingVertical: 0,
    paddingLeft: spacing.xs,
    paddingRight: spacing.sm,
    fontSize: 17,
    fontFamily: fontFamily.textMedium,
    ...noRing,
  },
});
