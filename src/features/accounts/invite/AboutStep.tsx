/*
 * Collects the last answers of an adult who joins by invite: what the family calls them, and their
 * consent. All values live in the caller, and an error from joining appears under the checkbox.
 */
import { StyleSheet, Text, View } from 'react-native';
import { TERMS_OF_USE_URL } from '@/contracts/constants';
import { fontFamily, useThemeColor } from '@/design';
import { ErrorNote } from '@/ui/fields/ErrorNote';
import { ADULT_ALIASES, AliasPicker } from '@/ui/members/aliases/AliasPicker';
import { parseAliases } from '@/ui/members/aliases/aliases';
import { DocumentLink } from '@/ui/primitives/DocumentLink';
import { ConsentCheckbox, EntryTitle } from '../kit';
import { TurnIn } from '../kit/TurnIn';

type Props = {
  /** «мама, бабушка Оля» */
  aliases: string;
  /**
   * Gets the whole list as one string, joined with a comma and a space: ['мама', 'бабушка Оля']
   * becomes «мама, бабушка Оля». `InviteScreen` compares this form with the link's alias, so the
   * separator matters.
   */
  onAliases: (aliases: string) => void;
  /**
   * Reports the word still being typed, which isn't in `aliases` yet. The caller keeps it apart
   * and hands it to the submit as well.
   */
  onTypingAlias: (word: string) => void;
  consented: boolean;
  onConsent: (consented: boolean) => void;
  error: string | null;
};

/**
 * Converts at the edges only: the string is parsed for the picker on each render and joined again
 * on each change, so no second copy of the list can drift from the caller's.
 */
export function AboutStep({
  aliases,
  onAliases,
  onTypingAlias,
  consented,
  onConsent,
  error,
}: Props) {
  const { surface, secondaryLabel } = useThemeColor();
  return (
    <TurnIn>
      <EntryTitle
        title="Как тебя называют в семье?"
        subtitle="Так Тамиро поймёт, о ком речь, когда в сообщениях семьи пишут «мама» или «бабушка»."
      />
      <View style={styles.answers}>
        <AliasPicker
          value={parseAliases(aliases)}
          onChange={(words) => onAliases(words.join(', '))}
          onTyping={onTypingAlias}
          suggestions={ADULT_ALIASES}
          tone={surface}
        />
        <ConsentCheckbox checked={consented} onToggle={onConsent} />
        {error && <ErrorNote>{error}</ErrorNote>}
        <Text style={[styles.terms, { color: secondaryLabel }]}>
          Присоединяясь, ты принимаешь{' '}
          <DocumentLink title="пользовательское соглашение" url={TERMS_OF_USE_URL} />
        </Text>
      </View>
    </TurnIn>
  );
}

const styles = StyleSheet.create({
  answers: { marginTop: 20, gap: 14 },
  terms: { fontSize: 12, lineHeight: 17, fontFamily: fontFamily.text, textAlign: 'center' },
});
