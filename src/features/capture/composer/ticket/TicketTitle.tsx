import { type Ref, useState } from 'react';
import { StyleSheet, type TextInputInstance } from 'react-native';
import { fontFamily, useThemeColor } from '@/design';
import { aloud } from '@/time/aloud';
import { Press } from '@/ui/primitives/Press';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { TitleInput } from '@/ui/recordForm';
import { dividable } from '@/ui/softHyphens';
import { useScreenReader } from '@/ui/spoken/useScreenReader';
import { titleOf, useTyped } from '../typed';

const LINE_HEIGHT = 24;
/** A longer title scrolls in its field, and leaves room for the details. */
const MOST_LINES = 4;

type Props = {
  /** The title's field, while the ticket is expanded. */
  ref: Ref<TextInputInstance>;
  placeholder: string;
  /** How many letters fit on a line. */
  letters: number;
  isEditing: boolean;
  /** If absent, the title can't be tapped. */
  onExpand?: () => void;
  onTitle: (title: string) => void;
  onSubmit: () => void;
};

export function TicketTitle({
  ref,
  placeholder,
  letters,
  isEditing,
  onExpand,
  onTitle,
  onSubmit,
}: Props) {
  const hasScreenReader = useScreenReader();
  const title = useTyped((typed) => (isEditing || hasScreenReader ? titleOf(typed) : ''));
  // Only a tap on the title focuses it. Otherwise the focus stays in the composer's field.
  const [isWanted, setWanted] = useState(false);

  if (isEditing) {
    return (
      <TitleInput
        ref={ref}
        value={title}
        placeholder={placeholder}
        accessibilityLabel="Название"
        multiline
        autoFocus={isWanted}
        onFocus={() => setWanted(false)}
        onChangeText={onTitle}
        onSubmitEditing={onSubmit}
        returnKeyType="done"
        submitBehavior="blurAndSubmit"
        // The same for browsers.
        blurOnSubmit
        style={[styles.title, styles.input]}
      />
    );
  }

  const words = <Words placeholder={placeholder} letters={letters} />;
  if (!onExpand) return words;

  return (
    <Press
      accessibilityRole="button"
      accessibilityLabel="Изменить название"
      accessibilityHint={title}
      onPress={() => {
        setWanted(true);
        onExpand();
      }}
    >
      {words}
    </Press>
  );
}

/** Most keystrokes change only this text: it subscribes by itself, and re-renders alone. */
function Words({ placeholder, letters }: Pick<Props, 'placeholder' | 'letters'>) {
  const { tertiaryLabel } = useThemeColor();
  const title = useTyped(titleOf);
  const words = title || placeholder;
  return (
    <ThemedText
      numberOfLines={2}
      // Without the soft hyphens.
      accessibilityLabel={aloud(words)}
      style={[styles.title, !title && { color: tertiaryLabel }]}
      {...dividable(words, letters)}
    />
  );
}

const styles = StyleSheet.create({
  title: {
    fontSize: 20,
    lineHeight: LINE_HEIGHT,
    fontFamily: fontFamily.display,
    letterSpacing: 0,
  },
  input: { maxHeight: MOST_LINES * LINE_HEIGHT, padding: 0 },
});
