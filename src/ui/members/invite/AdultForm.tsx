/*
 * Builds a personal invite from a family word and an optional name, and hands it to the share
 * sheet. The picker supplies the word, either settled in `words` or still being typed in
 * `typedWord`, and `send` reduces the two to one alias. The alias decides the role, and both go
 * into the message along with the name. The parent learns the outcome through exactly one of
 * `onSent` and `onDismiss`.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { useThemeColor } from '@/design';
import { capitalize } from '@/ui/capitalize';
import { FieldGroup } from '@/ui/fields/FieldGroup';
import { FilledField } from '@/ui/fields/FilledField';
import { GroupField } from '@/ui/fields/GroupField';
import { nameInput } from '@/ui/fields/nameInput';
import { FadeIn } from '@/ui/motion/FadeIn';
import { haptics } from '@/ui/primitives/haptics';
import { useShowFormEnd } from '@/ui/screen/formScroll';
import { ReadFirst } from '@/ui/spoken/ReadFirst';
import { useEntryStage } from '@/ui/stage/EntryStageTheme';
import { ADULT_ALIASES, AliasPicker, inviteRoleOfAlias } from '../aliases/AliasPicker';
import { cleanAliases } from '../aliases/aliases';
import { personalInviteMessage } from './inviteMessages';
import { ShareButton } from './ShareButton';
import { type ShareResult, shareText } from './share';

/** A person who was sent a personal invite. */
export type SentInvite = {
  /** When it was sent, in milliseconds. */
  key: string;
  label: string;
  alias: string;
};

type Props = {
  /**
   * Null while there is no code to send: the button is disabled then.
   */
  code: string | null;
  inviterName: string;
  /** The invite was sent. */
  onSent: (entry: SentInvite, result: ShareResult) => void;
  /** The invite wasn't sent. */
  onDismiss: (result: ShareResult) => void;
};

/** An invite in the family's own words: «Вера, Анна зовёт тебя…». Its link carries the role. */
export function AdultForm({ code, inviterName, onSent, onDismiss }: Props) {
  const { track } = useThemeColor();
  const isOnStage = useEntryStage();
  const [words, setWords] = useState<string[]>([]);
  // Follows the picker's open field. It is '' again once the word has moved into `words`.
  const [typedWord, setTypedWord] = useState('');
  const [typedName, setTypedName] = useState('');
  useShowFormEnd();

  const send = async () => {
    // The keyboard's Send key calls this function directly, past the disabled button.
    if (code === null) return;
    const name = typedName.trim();
    // The typed word comes first, so it beats the selected one: 'няня' typed over ['мама'] gives
    // 'няня'. A blank typed word is dropped and 'мама' is used. With neither, the alias is ''.
    const [alias = ''] = cleanAliases([typedWord, ...words]);
    // 'дедушка' gives 'grandpa', while a word such as 'тётя' gives null. The invite is sent in
    // both cases, and the message gets the alias itself as well.
    const role = inviteRoleOfAlias(alias);
    const result = await shareText(personalInviteMessage({ inviterName, code, role, alias, name }));
    // Copying the text counts as sending it. For any other result the form keeps its input, and no
    // entry is created.
    if (result !== 'shared' && result !== 'copied') return onDismiss(result);
    haptics.success();
    // The name is preferred to the alias, and the generic word is used only when both are empty.
    const label = capitalize(name || alias || 'Приглашение');
    onSent({ key: String(Date.now()), label, alias }, result);
  };

  // Shared by the two field components below. `as const` keeps 'send' a literal type, which
  // `returnKeyType` needs.
  const nameField = {
    ...nameInput,
    label: 'Имя',
    value: typedName,
    onChangeText: setTypedName,
    placeholder: 'Необязательно',
    returnKeyType: 'send',
    onSubmitEditing: send,
  } as const;

  return (
    <FadeIn duration={180} style={styles.form}>
      <ReadFirst variant="heading" accessibilityRole="header">
        Кто это в семье?
      </ReadFirst>
      <AliasPicker
        single
        value={words}
        onChange={setWords}
        onTyping={setTypedWord}
        suggestions={ADULT_ALIASES}
        tone={track}
      />
      {isOnStage ? (
        <FieldGroup>
          <GroupField {...nameField} />
        </FieldGroup>
      ) : (
        // The card of a `FieldGroup` would be invisible on this one.
        <FilledField {...nameField} fill={track} />
      )}
      <ShareButton title="Отправить приглашение" onPress={send} disabled={code === null} />
    </FadeIn>
  );
}

const styles = StyleSheet.create({ form: { gap: 12 } });
