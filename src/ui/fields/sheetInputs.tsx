/*
 * Provides the two text inputs of a sheet, a growing title and a plain boxed line. Both set
 * defaults first, let the caller's props replace them, and then add a hint from heardField. The
 * title also passes each edit through capitalize before the caller sees it, so the value that
 * comes back is already corrected.
 */
import type { Ref } from 'react';
import { StyleSheet, TextInput, type TextInputProps } from 'react-native';
import { radius, spacing, useThemeColor } from '@/design';
import { capitalize } from '@/ui/capitalize';
import { noRing } from '@/ui/noRing';
import { kitText } from '@/ui/sheet/kit/kitText';
import { useKeptCursor } from '@/ui/useKeptCursor';
import { useWebAutoHeight } from '@/ui/useWebAutoHeight';
import type { InputRef } from './BareInput';
import { heardField } from './heardField';

/**
 * Only a default: a caller's own maxLength replaces it in both inputs.
 */
const MAX_LENGTH = 200;

type TitleProps = TextInputProps & {
  /** Struck through, as a finished task is. */
  done?: boolean;
};

/** The large title of a record; it always starts with a capital letter. */
export function SheetTitleInput({ done = false, style, onChangeText, ...rest }: TitleProps) {
  const palette = useThemeColor();
  const autoHeight = useWebAutoHeight();
  // heardField must come after rest: its hint already contains the caller's, which would otherwise
  // replace it. With a value, the label «Название» and the hint «Обязательно» become «Название.
  // Обязательно»; without a value, only the hint remains. A missing onChangeText stays undefined
  // instead of being wrapped.
  return (
    <TextInput
      placeholderTextColor={palette.tertiaryLabel}
      cursorColor={palette.ink}
      maxLength={MAX_LENGTH}
      autoCapitalize="sentences"
      {...autoHeight.input}
      {...useKeptCursor()}
      {...rest}
      {...heardField(rest)}
      onChangeText={onChangeText && ((text) => onChangeText(capitalize(text)))}
      style={[
        kitText.titleInput,
        styles.title,
        { color: done ? palette.secondaryLabel : palette.label },
        done && styles.done,
        autoHeight.style,
        style,
      ]}
    />
  );
}

export function SheetInput({ style, ...rest }: TextInputProps & { ref?: Ref<InputRef> }) {
  const palette = useThemeColor();
  // The hint depends on the value prop, so a field used without one gets only the caller's own
  // hint.
  return (
    <TextInput
      placeholderTextColor={palette.tertiaryLabel}
      cursorColor={palette.ink}
      maxLength={MAX_LENGTH}
      {...rest}
      {...heardField(rest)}
      style={[
        kitText.input,
        styles.input,
        { backgroundColor: palette.surface, color: palette.label },
        style,
      ]}
    />
  );
}

const styles = StyleSheet.create({
  title: { flex: 1, minWidth: 0, ...noRing },
  done: { textDecorationLine: 'line-through' },
  input: {
    height: 52,
    paddingHorizontal: spacing.md,
    borderRadius: radius.card,
    borderCurve: 'continuous',
    ...noRing,
  },
});
