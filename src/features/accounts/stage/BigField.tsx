import { type ReactNode, useRef } from 'react';
import { StyleSheet, type TextInputProps, useWindowDimensions, View } from 'react-native';
import { fontFamily } from '@/design';
import { BareInput, type InputRef } from '@/ui/fields/BareInput';
import { FocusArea } from '@/ui/fields/FocusArea';
import { SecretToggle, useSecret } from '@/ui/fields/SecretToggle';
import { useFocusAfterEnter } from '@/ui/fields/useFocusAfterEnter';

type Props = Omit<TextInputProps, 'style'> & {
  /** For screen readers only. Sighted users read the question above the field. */
  label: string;
  value: string;
  secret?: boolean;
  /** Shown under the line. It may change with every letter. */
  hint?: ReactNode;
  compact?: boolean;
};

/** Limits the phone's font scale. */
const LARGEST_SCALE = 1.3;
/** In a narrower window the font is smaller, so that the whole placeholder fits. */
const ROOMY = 360;

export function BigField({
  label,
  value,
  secret = false,
  hint,
  compact = false,
  autoFocus = false,
  ...rest
}: Props) {
  const input = useRef<InputRef>(null);
  const { inputProps, toggleProps } = useSecret(secret);
  useFocusAfterEnter(input, autoFocus);

  const { width, fontScale } = useWindowDimensions();
  const grown = Math.min(fontScale, LARGEST_SCALE) * Math.max(1, ROOMY / width);
  const example = width < ROOMY ? (rest.placeholder?.length ?? 0) : 0;
  const fontSize = compact ? 22 : fontSizeFor(Math.max(value.length, example) * grown);

  return (
    <View style={styles.field}>
      <FocusArea input={input} style={styles.line}>
        <BareInput
          ref={input}
          accessibilityLabel={label}
          value={value}
          maxFontSizeMultiplier={LARGEST_SCALE}
          {...rest}
          {...inputProps}
          style={[styles.input, { fontSize, lineHeight: fontSize + 8 }]}
        />
        {secret && <SecretToggle {...toggleProps} size={24} />}
      </FocusArea>
      <View style={styles.hint}>{hint}</View>
    </View>
  );
}

/** A smaller font for long texts, so that a long address still fits on the line. */
function fontSizeFor(length: number) {
  if (length <= 13) return 34;
  return length <= 20 ? 28 : 22;
}

const styles = StyleSheet.create({
  field: { marginTop: 18 },
  line: { minHeight: 56, flexDirection: 'row', alignItems: 'center', gap: 8 },
  input: { flex: 1, minWidth: 0, fontFamily: fontFamily.displaySemi, letterSpacing: -0.8 },
  hint: { minHeight: 18 },
});
