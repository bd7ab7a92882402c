/*
 * A search bar whose text is held by the parent. One ref links the input with the `FocusArea` that
 * wraps the whole bar, and the placeholder is chosen by the room there is for it.
 */
import { useRef } from 'react';
import { StyleSheet, TextInput, useWindowDimensions } from 'react-native';
import { radius, spacing, useThemeColor } from '@/design';
import { SearchIcon } from '@/design/icons';
import type { InputRef } from '@/ui/fields/BareInput';
import { FocusArea } from '@/ui/fields/FocusArea';
import { noRing } from '@/ui/noRing';
import { kitText } from '@/ui/sheet/kit/kitText';

const PROMPT = 'Найти: размеры, wi-fi, учитель…';
const SHORT_PROMPT = 'Найти: размеры, wi-fi…';
/** In a narrower window, the long prompt would be cut off. */
const ROOMY = 350;

type Props = { value: string; onChange: (text: string) => void };

export function SearchField({ value, onChange }: Props) {
  const palette = useThemeColor();
  const input = useRef<InputRef>(null);
  // Dividing the width by the font scale tells how much normal-sized text would fit: a window of
  // 390 at a scale of 1.2 counts as 325, which is below `ROOMY` and gets the short prompt. The
  // hook updates when either value changes.
  const { width, fontScale } = useWindowDimensions();
  return (
    <FocusArea input={input} style={[styles.bar, { backgroundColor: palette.surface }]}>
      <SearchIcon size={18} color={palette.secondaryLabel} />
      <TextInput
        ref={input}
        accessibilityLabel="Поиск по заметкам"
        placeholder={width / fontScale < ROOMY ? SHORT_PROMPT : PROMPT}
        placeholderTextColor={palette.tertiaryLabel}
        cursorColor={palette.ink}
        returnKeyType="search"
        numberOfLines={1}
        value={value}
        onChangeText={onChange}
        style={[kitText.input, styles.input, { color: palette.label }]}
      />
    </FocusArea>
  );
}

/**
 * `minWidth: 0` lets the input shrink below its content's width on the web, and stretching makes
 * it as tall as the bar.
 */
const styles = StyleSheet.create({
  bar: {
    height: 50,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: spacing.md,
    borderRadius: radius.group,
    borderCurve: 'continuous',
    ...noRing,
  },
  input: { flex: 1, minWidth: 0, alignSelf: 'stretch', padding: 0, ...noRing },
});
