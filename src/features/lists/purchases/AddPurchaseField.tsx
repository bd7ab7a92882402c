/*
 * Lets people type or paste purchases and submit them by key or button. The text, the lock, the
 * busy state and the messages come from `useAddPurchases`; this component keeps only the focus and
 * a count of button presses. In compact form a plain row stands in for the input until it is
 * pressed, and returns once the input is blurred with nothing but blanks in it. An error and the
 * names already listed appear below in either form.
 */
import { useState } from 'react';
import {
  ActivityIndicator,
  StyleSheet,
  TextInput,
  type TextInputInstance,
  type TextInputKeyPressEvent,
  View,
} from 'react-native';
import { radius, spacing, useThemeColor } from '@/design';
import { CheckIcon, PlusIcon } from '@/design/icons';
import { noRing } from '@/ui/noRing';
import { PressScale } from '@/ui/primitives/PressScale';
import { kitText } from '@/ui/sheet/kit/kitText';
import { SpokenText } from '@/ui/spoken/SpokenText';
import { useReadFirst } from '@/ui/spoken/useReadFirst';
import { useWebAutoHeight } from '@/ui/useWebAutoHeight';
import { AddRow, addRow } from '../AddRow';
import { useAddPurchases } from './useAddPurchases';
import { VisibilityLock } from './VisibilityLock';

const LABEL = 'Добавить покупку';

/** `compact`: shows only a button until it is pressed. */
export function AddPurchaseField({ compact }: { compact: boolean }) {
  const palette = useThemeColor();
  const autoHeight = useWebAutoHeight();
  const { text, type, isLocked, setLock, isBusy, submit, problem, alreadyListed } =
    useAddPurchases();
  // Does two jobs: it swaps the compact row for the input, and through `autoFocus` it gives the
  // newly mounted input the focus. Without the second, a press on the row would need another press
  // on the input.
  const [isFocused, setFocused] = useState(false);
  // The button goes with the text, and a screen reader's focus would go with the button.
  const [presses, setPresses] = useState(0);
  // Each press makes a new key, «1», then «2», so that a second submission is told apart from the
  // first. Before any press it is null. Submitting from the keyboard leaves the count alone, as
  // the focus is in the input already.
  const input = useReadFirst<TextInputInstance>(presses > 0 ? `${presses}` : null);
  // Blanks alone don't count as text: they neither show the lock and the button nor keep the
  // compact field open.
  const hasText = text.trim() !== '';

  const submitByButton = () => {
    setPresses(presses + 1);
    submit();
  };
  // Browsers don't support `submitBehavior`, and would start a new line.
  const submitByKey = (event: TextInputKeyPressEvent) => {
    if (event.nativeEvent.key !== 'Enter') return;
    // Must come with the submission, or the Enter that submits would also put a line break into
    // this multiline input.
    event.preventDefault();
    submit();
  };

  return (
    <View style={styles.field}>
      {compact && !isFocused && !hasText ? (
        <AddRow label="Новая покупка" onPress={() => setFocused(true)} />
      ) : (
        <View style={[addRow.shape, { backgroundColor: palette.surface }]}>
          <PlusIcon size={20} color={palette.tertiaryLabel} />
          <TextInput
            {...autoHeight.input}
            ref={input}
            accessibilityLabel={LABEL}
            placeholder="Молоко, хлеб, 2 кг яблок…"
            placeholderTextColor={palette.tertiaryLabel}
            cursorColor={palette.ink}
            autoFocus={isFocused}
            // A field with a single line would turn a pasted list into one long purchase.
            multiline
            returnKeyType="done"
            submitBehavior="submit"
            value={text}
            onChangeText={type}
            onSubmitEditing={submit}
            onKeyPress={submitByKey}
            onFocus={() => setFocused(true)}
            onBlur={() => setFocused(false)}
            style={[kitText.input, styles.input, autoHeight.style, { color: palette.label }]}
          />
          {hasText && <VisibilityLock value={isLocked} onChange={setLock} noun="покупку" />}
          {(hasText || isBusy) && <SubmitButton isBusy={isBusy} onPress={submitByButton} />}
        </View>
      )}
      {problem && (
        <SpokenText isAlert variant="subhead" style={[styles.note, { color: palette.danger }]}>
          {problem}
        </SpokenText>
      )}
      {alreadyListed.length > 0 && (
        <SpokenText variant="subhead" style={styles.note}>
          {`Уже в списке: ${alreadyListed.join(', ')}`}
        </SpokenText>
      )}
    </View>
  );
}

/**
 * Stays mounted while busy even when the text is gone, because the caller shows it for `hasText ||
 * isBusy`. The spinner replaces the tick inside the same 40 × 40 circle, so the row keeps its
 * layout. Being busy doesn't disable the press here.
 */
function SubmitButton({ isBusy, onPress }: { isBusy: boolean; onPress: () => void }) {
  const { ink, labelContrast } = useThemeColor();
  return (
    <PressScale
      to={0.92}
      haptic
      hitSlop={4}
      accessibilityRole="button"
      accessibilityLabel={LABEL}
      aria-busy={isBusy}
      onPress={onPress}
      style={[styles.submit, { backgroundColor: ink }]}
    >
      {isBusy ? (
        <ActivityIndicator color={labelContrast} />
      ) : (
        <CheckIcon size={18} color={labelContrast} />
      )}
    </PressScale>
  );
}

/**
 * The input grows to five lines before it scrolls: 5 × 22 plus the vertical padding of 2 × 6 is
 * the `maxHeight` of 122. Change these numbers together. `minWidth: 0` lets it shrink beside the
 * lock and the button.
 */
const styles = StyleSheet.create({
  field: { gap: spacing.sm },
  input: {
    flex: 1,
    minWidth: 0,
    maxHeight: 122,
    lineHeight: 22,
    paddingHorizontal: 0,
    paddingVertical: 6,
    marginVertical: 10,
    ...noRing,
  },
  submit: {
    width: 40,
    height: 40,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  note: { paddingHorizontal: spacing.xs },
});
