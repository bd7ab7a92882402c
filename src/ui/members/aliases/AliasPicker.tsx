/*
 * Lets the user pick family words from suggestions or write their own, and reports the whole new
 * list through `onChange`. The parent holds the selected words, while the picker itself keeps just
 * the word being typed. That word joins the list when it is submitted, when the field loses focus
 * or is folded, when a chip is tapped, or when the picker unmounts. All of these go through
 * `settled`, which merges the typed word into the list before anything else changes it.
 */
import { type Ref, use, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View, type ViewInstance } from 'react-native';
import { cleanInviteAlias, INVITE_ALIAS_MAX_LENGTH } from '@/contracts/inviteAlias';
import { isSameName } from '@/contracts/rules/nameKey';
import { spacing, useThemeColor } from '@/design';
import { CloseIcon } from '@/design/icons';
import { FilledField } from '@/ui/fields/FilledField';
import { leavesInField } from '@/ui/leavesInField';
import { useNextRow } from '@/ui/lists/useNextRow';
import { FadeIn } from '@/ui/motion/FadeIn';
import { OnGlassContext } from '@/ui/OnGlassContext';
import { pressBySpace } from '@/ui/pressBySpace';
import { say } from '@/ui/spoken/say';
import { AliasChip } from './AliasChip';
import { type AliasSuggestion, toggleAlias } from './aliases';

export { ADULT_ALIASES, CHILD_ALIASES, inviteRoleOfAlias } from './aliases';

/** The button after the member's own words. */
const NEW = '';

type Props = {
  value: string[];
  onChange: (aliases: string[]) => void;
  suggestions: AliasSuggestion[];
  /** The fill of an unselected chip. On glass, chips have a fill of their own. */
  tone: string;
  /** At most one word. */
  single?: boolean;
  placeholder?: string;
  /**
   * Called while a new word is being typed. On a phone, unlike in a browser, pressing a button
   * doesn't blur the field: a parent that sends the words has to add this one.
   */
  onTyping?: (word: string) => void;
};

export function AliasPicker({
  value,
  onChange,
  onTyping,
  suggestions,
  tone,
  single = false,
  placeholder = 'Тётя, крёстная, няня',
}: Props) {
  const palette = useThemeColor();
  const fill = use(OnGlassContext) ? palette.chipOnGlass : tone;

  // Null means the field is closed, and '' means it is open but still empty, so the two can't be
  // swapped.
  const [typed, setTyped] = useState<string | null>(null);
  // The parent hears about each change to the typed word, too. Closing the field reports '', so a
  // word that has just moved into the list isn't also left over as a typed one.
  const type = (word: string | null) => {
    setTyped(word);
    onTyping?.(word ?? '');
  };
  // Compares by `isSameName`, not by `===`: «тетя» counts as selected when the list has «Тётя».
  const has = (word: string) => value.some((alias) => isSameName(alias, word));

  /** The selected words, and the one that is still being typed. */
  const settled = () => {
    const word = cleanInviteAlias(typed ?? '');
    // `toggleAlias` would remove a word that is already in the list, so typing «мама» twice must
    // not reach it. With nothing to add, this returns the very same `value` array, and `commit`
    // relies on that identity.
    return word && !has(word) ? toggleAlias(value, word, single) : value;
  };
  // The typed word and the tapped one go out in a single `onChange`. With ['сын'] selected and
  // «Зайка» typed, a tap on «Внук» gives ['сын', 'Зайка', 'внук']. Two separate calls would both
  // start from the old `value`, and the second would undo the first.
  const toggle = (word: string) => {
    type(null);
    onChange(toggleAlias(settled(), word, single));
  };
  const commit = () => {
    // Closing the field first loses nothing: `typed` keeps its value from this render, so
    // `settled` below still sees the word.
    type(null);
    const words = settled();
    // Submitting closes the field, and a blur may follow. By then there is nothing typed, so the
    // same array comes back and the parent isn't called again.
    if (words !== value) onChange(words);
  };

  // If the picker unmounts, the word that is still being typed counts, too.
  const leave = useEffectEvent(commit);
  // The empty dependency list makes this cleanup run at unmount and not after each change. The
  // effect event still reads the latest `typed` and `value`, where a plain closure would hold
  // those of the first render.
  useEffect(() => () => leave(), []);

  // Selected words that match no suggestion. With the child suggestions, ['сын', 'Зайка'] leaves
  // ['Зайка'], which gets a removable chip in the second row.
  const own = value.filter((alias) => !suggestions.some(({ word }) => isSameName(word, alias)));
  const { noteStop, goOnFrom } = useNextRow();
  const remove = (word: string) => {
    // This runs before the word is gone, so the list passed here still contains it. `NEW` closes
    // the list, which gives even the last word a successor.
    goOnFrom(word, [...own, NEW], `Убрано: ${word}`);
    toggle(word);
  };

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
              ref={(stop) => noteStop(word, stop)}
              label={word}
              fill={fill}
              selected
              mark={(color) => <CloseIcon size={14} color={color} />}
              accessibilityRole="button"
              accessibilityLabel={`Убрать «${word}»`}
              onPress={() => remove(word)}
            />
          ))}
        </View>
      )}
      <NewWord
        stop={(stop) => noteStop(NEW, stop)}
        fill={fill}
        placeholder={placeholder}
        text={typed}
        onText={type}
        onCommit={commit}
      />
    </View>
  );
}

type NewWordProps = {
  /** For `useNextRow`. */
  stop: Ref<ViewInstance>;
  fill: string;
  placeholder: string;
  /** Null while the field is closed. */
  text: string | null;
  onText: (text: string) => void;
  onCommit: () => void;
};

function NewWord({ stop, fill, placeholder, text, onText, onCommit }: NewWordProps) {
  const isOpen = text !== null;
  const toggle = () => {
    // An empty string is enough to open the field, since only null counts as closed. When it is
    // open, the same chip commits the word, and `commit` closes the field by setting the text back
    // to null.
    if (!isOpen) return onText('');
    say('Свёрнуто');
    onCommit();
  };

  return (
    <>
      <View style={styles.chips} {...leavesInField}>
        <AliasChip
          ref={stop}
          label="Своё — впишу"
          fill={fill}
          selected={isOpen}
          accessibilityRole="button"
          aria-expanded={isOpen}
          onPress={toggle}
        />
      </View>
      {isOpen && (
        <FadeIn duration={180}>
          <FilledField
            label="Своё слово"
            accessibilityLabel="Как называют в семье"
            fill={fill}
            value={text}
            onChangeText={onText}
            maxLength={INVITE_ALIAS_MAX_LENGTH}
            placeholder={placeholder}
            autoFocus
            autoCapitalize="none"
            returnKeyType="done"
            submitBehavior="submit"
            onSubmitEditing={onCommit}
            onBlur={onCommit}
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
