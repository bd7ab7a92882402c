/*
 * Provides the form's two text inputs, which differ in type size and share one themed base. The
 * title passes each edit through `capitalize` before the caller sees it, and spreads the cursor
 * hook's props before the caller's settings, so the latter win on a conflict.
 */
import type { ComponentPropsWithRef } from 'react';
import { StyleSheet, TextInput } from 'react-native';
import { MAX_EVENT_FIELD_LENGTH } from '@/contracts/constants';
import { fontFamily, useThemeColor } from '@/design';
import { capitalize } from '@/ui/capitalize';
import { heardField } from '@/ui/fields/heardField';
import { noRing } from '@/ui/noRing';
import { useKeptCursor } from '@/ui/useKeptCursor';
import { useWebAutoHeight } from '@/ui/useWebAutoHeight';

type Props = ComponentPropsWithRef<typeof TextInput>;

/** A record's title; it always starts with a capital letter. */
export const TitleInput = ({ onChangeText, ...settings }: Props) => (
  <FormInput
    variant="title"
    autoCapitalize="sentences"
    maxLength={MAX_EVENT_FIELD_LENGTH}
    {...useKeptCursor()}
    {...settings}
    onChangeText={onChangeText && ((text) => onChangeText(capitalize(text)))}
  />
);

export const DetailInput = (settings: Props) => <FormInput variant="detail" {...settings} />;

/**
 * The order of the spreads matters: a caller's settings override the placeholder and cursor
 * colours and the auto-height props, while `heardField` is derived from those settings and
 * overrides them. `style` is taken out first so that it is merged last in the array instead of
 * being replaced by it.
 */
function FormInput({ variant, style, ...settings }: Props & { variant: 'title' | 'detail' }) {
  const palette = useThemeColor();
  const autoHeight = useWebAutoHeight();
  return (
    <TextInput
      placeholderTextColor={palette.tertiaryLabel}
      cursorColor={palette.ink}
      {...autoHeight.input}
      {...settings}
      {...heardField(settings)}
      style={[styles.input, styles[variant], { color: palette.label }, autoHeight.style, style]}
    />
  );
}

const styles = StyleSheet.create({
  input: { padding: 0, ...noRing },
  title: { fontSize: 32, lineHeight: 38, letterSpacing: -0.8, fontFamily: fontFamily.displaySemi },
  // As tall as its row, so that a tap anywhere on the row focuses the input.
  detail: { paddingVertical: 16, fontSize: 17, lineHeight: 22, fontFamily: fontFamily.text },
});
