import { useRef, useState } from 'react';
import { StyleSheet, TextInput, type TextInputProps, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { INVITE_CODE_LENGTH } from '@/contracts/accountConstants';
import { useShake } from '@/ui/motion/useShake';
import { noRing } from '@/ui/noRing';
import { spelled } from '@/ui/spoken/spelled';
import type { InputRef } from '../BareInput';
import { useFocusAfterEnter } from '../useFocusAfterEnter';
import { CodeCell } from './CodeCell';
import { hasForeignLetters, normalizeInviteCode, onlyDigits } from './inviteCode';

type Props = {
  /** As passed to `onChange`. */
  value: string;
  onChange: (code: string) => void;
  length?: number;
  invalid?: boolean;
  /** A new number shakes the row. */
  shakeKey?: number;
  autoFocus?: boolean;
  /** A numeric code from an email, instead of an invite's letters and digits. */
  digits?: boolean;
  onCard?: boolean;
  /** Called with every edit: whether the keyboard seems to be a Russian one. */
  onForeignLetters?: (hasForeign: boolean) => void;
};

const INVITE: TextInputProps = {
  accessibilityLabel: 'Код приглашения',
  autoComplete: 'off',
  keyboardType: 'ascii-capable',
};
const DIGITS: TextInputProps = {
  accessibilityLabel: 'Код из письма',
  autoComplete: 'one-time-code',
  textContentType: 'oneTimeCode',
  keyboardType: 'number-pad',
};

/** Looks like separate cells, but is one text field, so that codes can be pasted and autofilled. */
export function CodeInput({
  value,
  onChange,
  length = INVITE_CODE_LENGTH,
  invalid = false,
  shakeKey,
  autoFocus = false,
  digits = false,
  onCard = false,
  onForeignLetters,
}: Props) {
  const input = useRef<InputRef>(null);
  const [isFocused, setFocused] = useState(false);
  const shakeStyle = useShake(shakeKey);
  useFocusAfterEnter(input, autoFocus);

  const { accessibilityLabel, ...look } = digits ? DIGITS : INVITE;
  const expected = digits ? `${length} цифр` : `${length} букв и цифр`;
  // Screen readers read the value as one word or number, so the hint spells it out.
  const heard = value ? `${accessibilityLabel}: ${spelled(value)}` : expected;

  const activeIndex = isFocused ? Math.min(value.length, length - 1) : -1;

  const edit = (whole: string) => {
    // The caret is always behind the last character. A whole code pasted there replaces the value.
    const isPasted = whole.startsWith(value) && whole.length >= value.length + length;
    const text = isPasted ? whole.slice(value.length) : whole;
    if (!digits) onForeignLetters?.(hasForeignLetters(text));
    onChange(digits ? onlyDigits(text, length) : normalizeInviteCode(text, length));
  };

  return (
    <Animated.View style={[styles.row, shakeStyle]}>
      <View style={styles.cells} aria-hidden>
        {Array.from({ length }, (_, index) => (
          <CodeCell
            // biome-ignore lint/suspicious/noArrayIndexKey: a cell is its place
            key={index}
            index={index}
            character={value[index] ?? ''}
            isActive={index === activeIndex}
            isComplete={value.length === length}
            invalid={invalid}
            onCard={onCard}
          />
        ))}
      </View>
      <TextInput
        ref={input}
        {...look}
        accessibilityLabel={accessibilityLabel}
        accessibilityHint={heard}
        value={value}
        onChangeText={edit}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        autoCapitalize="characters"
        autoCorrect={false}
        spellCheck={false}
        caretHidden
        selectionColor="transparent"
        style={styles.input}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  row: { justifyContent: 'center' },
  cells: { flexDirection: 'row', gap: 8 },
  input: {
    ...StyleSheet.absoluteFill,
    padding: 0,
    borderWidth: 0,
    ...noRing,
    color: 'transparent',
    // Autofill and screen readers would skip a fully transparent field.
    opacity: 0.011,
    // One tall line of tiny text: a tap on any cell puts the caret behind the last character.
    fontSize: 1,
    lineHeight: 60,
  },
});
