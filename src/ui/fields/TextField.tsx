/*
 * Joins a labelled card with a text input and keeps the focus state that the card's border needs.
 * Focus and blur events set that state, which goes down to Field as a flag, and then reach the
 * caller's own handlers. The whole card is a tap area for the input, and one ref, the parent's or
 * its own, serves both.
 */
import { type ReactNode, type RefObject, useRef, useState } from 'react';
import { StyleSheet, type TextInputProps, View } from 'react-native';
import { fontFamily, spacing, useThemeColor } from '@/design';
import { noRing } from '@/ui/noRing';
import { BareInput, type InputRef } from './BareInput';
import { Field, type FieldProps } from './Field';
import { FocusArea } from './FocusArea';

type Props = Omit<TextInputProps, 'style'> &
  Omit<FieldProps, 'focused' | 'children'> & {
    /** Lets the parent focus this field. */
    ref?: RefObject<InputRef | null>;
    /** Rendered after the text, such as the button that shows a password. */
    right?: ReactNode;
  };

export function TextField({
  ref,
  label,
  invalid,
  right,
  appearDelay,
  style,
  onFocus,
  onBlur,
  ...settings
}: Props) {
  const palette = useThemeColor();
  const ownRef = useRef<InputRef>(null);
  const input = ref ?? ownRef;
  const [focused, setFocused] = useState(false);

  // The caller's style goes to the card inside, not to the tap area, which keeps the full width.
  // Settings come after the label and placeholder colour, so a caller can replace these, but
  // before the handlers and the text style, which it can't.
  return (
    <FocusArea input={input} style={styles.field}>
      <Field
        label={label}
        focused={focused}
        invalid={invalid}
        appearDelay={appearDelay}
        style={style}
      >
        <View style={styles.row}>
          <BareInput
            ref={input}
            accessibilityLabel={label}
            placeholderTextColor={palette.tertiaryLabel}
            {...settings}
            onFocus={(event) => {
              // The caller's handler was taken out of settings, so it has to be called here or it
              // would be lost.
              setFocused(true);
              onFocus?.(event);
            }}
            onBlur={(event) => {
              setFocused(false);
              onBlur?.(event);
            }}
            style={[styles.input, { color: palette.ink }]}
          />
          {right}
        </View>
      </Field>
    </FocusArea>
  );
}

/**
 * With minWidth 0 the input can shrink below its natural width on the web, which leaves room for
 * the element on its right.
 */
const styles = StyleSheet.create({
  field: { width: '100%', ...noRing },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: 24,
    fontSize: 17,
    lineHeight: 22,
    fontFamily: fontFamily.textMedium,
  },
});
