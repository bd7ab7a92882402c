/*
 * Lets the user choose words from suggested chips or type one of their own. The parent owns the
 * chosen list: a press computes a new list and hands it to `onChange`, and nothing chosen is kept
 * here. The only local state is the draft in `NewWord`, which is cleaned and reported once the
 * field is submitted, loses focus or its chip is pressed.
 */
import { use, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { cleanInviteAlias, INVITE_ALIAS_MAX_LENGTH } from '@/contracts';
import { spacing, useThemeColor } from '@/design';
import { CloseIcon } from '@/design/icons';
import { OnGlassContext } from '@/ui/OnGlassContext';
import { pressBySpace } from '@/ui/pressBySpace';
import { AliasChip } from './AliasChip';
import { type AliasSuggestion, isSameAlias, toggleAlias } from './aliases';
import { FadeIn } from './FadeIn';
import { FilledField } from './FilledField';

export { ADULT_ALIASES, CHILD_ALIASES, inviteRoleOfAlias } from './aliases';

type Props = {
  value: string[];
  onChange: (aliases: string[]) => void;
  suggestions: AliasSuggestion[];
  /** The fill of a chip that isn't chosen. On glass the chips have a fill of their own. */
  tone: string;
  /** At most one word. */
  single?: boolean;
  placeholder?: string;
};

export function AliasPicker({
  value,
  onChange,
  suggestions,
  tone,
  single = false,
  placeholder = 'Тётя, крёстная, няня',
}: Props) {
  const palette = useThemeColor();
  // The hook is read on each render, so the same chips work on both kinds of surface.
  const fill = use(OnGlassContext) ? palette.chipOnGlass : tone;

  // Compares with `isSameAlias` rather than `===`, so chips, own words and typed words all follow
  // one rule of equality.
  const has = (word: string) => value.some((alias) => isSameAlias(alias, word));
  const toggle = (word: string) => onChange(toggleAlias(value, word, single));
  // Chosen words that no suggestion covers. With «мама» suggested and «мама» and «няня» chosen,
  // only «няня» lands here, so a word doesn't show in both rows.
  const own = value.filter((alias) => !suggestions.some(({ word }) => isSameAlias(word, alias)));

  return (
    <View style={styles.picker}>
      <View style={styles.chips}>
        {suggestions.map(({ word, label }) => (
          <AliasChip
            key={word}
            label={label}
            fill={fill}
            selected={has(word)}
            accessibilityRole="checkbox"
            aria-checked={has(word)}
            onPress={() => toggle(word)}
            {...pressBySpace(() => toggle(word))}
          />
        ))}
      </View>
      {own.length > 0 && (
        <View style={styles.chips}>
          {own.map((word) => (
            <AliasChip
              key={word}
              label={word}
              fill={fill}
              selected
              mark={(color) => <CloseIcon size={14} color={color} />}
              accessibilityRole="button"
              accessibilityLabel={`Убрать «${word}»`}
              onPress={() => toggle(word)}
            />
          ))}
        </View>
      )}
      <NewWord
        fill={fill}
        placeholder={placeholder}
        onWord={(word) => {
          // Typing a word that is already chosen must leave it chosen, and a toggle would take it
          // out.
          if (!has(word)) toggle(word);
        }}
      />
    </View>
  );
}

type NewWordProps = { fill: string; placeholder: string; onWord: (word: string) => void };

/**
 * Keeps the draft to itself and calls `onWord` only with a cleaned word that isn't empty.
 */
function NewWord({ fill, placeholder, onWord }: NewWordProps) {
  // Null means the field is closed, and an empty text means it is open with nothing typed. Test
  // for null, not for emptiness, or the field would vanish when its last letter is deleted.
  const [text, setText] = useState<string | null>(null);
  const isOpen = text !== null;
  // A ref, because the press handler needs the value from the start of the touch, even if a blur
  // has closed the field and rendered again since.
  const touchedWhileOpen = useRef(false);

  const commit = () => {
    // A draft with nothing left after cleaning just closes the field.
    const word = cleanInviteAlias(text ?? '');
    setText(null);
    if (word) onWord(word);
  };

  const press = () => {
    if (isOpen) commit();
    // A tap that took the focus out of the field has closed it already.
    else if (!touchedWhileOpen.current) setText('');
    // Cleared after each press, so that a later press without a touch, such as one from a
    // keyboard, can open the field.
    touchedWhileOpen.current = false;
  };

  return (
    <>
      <View
        style={styles.chips}
        onStartShouldSetResponderCapture={() => {
          // The capture phase comes before the chip handles the touch, so this still sees the
          // field open when the same tap is about to blur it.
          touchedWhileOpen.current = isOpen;
          // Only observes: claiming the touch here would keep the press from the chip.
          return false;
        }}
      >
        <AliasChip
          label="Своё — впишу"
          fill={fill}
          selected={isOpen}
          accessibilityRole="button"
          aria-expanded={isOpen}
          onPress={press}
        />
      </View>
      {isOpen && (
        <FadeIn duration={180}>
          <FilledField
            label="Своё слово"
            accessibilityLabel="Как называют в семье"
            fill={fill}
            value={text}
            onChangeText={setText}
            maxLength={INVITE_ALIAS_MAX_LENGTH}
            placeholder={placeholder}
            autoFocus
            autoCapitalize="none"
            returnKeyType="done"
            submitBehavior="submit"
            onSubmitEditing={commit}
            onBlur={commit}
          />
        </FadeIn>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  picker: { gap: spacing.sm },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
});
