/*
 * Draws the two password fields and judges them while somebody types. Both texts belong to the
 * parent; only the comparison and the length hint are worked out here, anew on each render.
 * Editing the first field can therefore turn the note beside the second one.
 */
import { useRef } from 'react';
import { StyleSheet, Text } from 'react-native';
import { missingCharacters } from '@/contracts/rules/passwordLength';
import { fontFamily, useThemeColor } from '@/design';
import type { InputRef } from '@/ui/fields/BareInput';
import { FieldGroup } from '@/ui/fields/FieldGroup';
import { GroupField } from '@/ui/fields/GroupField';
import { useSpokenAtRest } from '@/ui/fields/useSpokenAtRest';

type Props = {
  password: string;
  onPassword: (password: string) => void;
  repeated: string;
  onRepeated: (password: string) => void;
  /**
   * Called by the second field's return key even if the passwords differ or are too short, so the
   * parent has to check them itself.
   */
  onSubmit: () => void;
  /**
   * The parent's own failure. A mismatch is added to it below and needs no flag from outside.
   */
  invalid: boolean;
  /**
   * A count that the parent raises with each failure, so a second failure in a row is still a
   * change, which a boolean couldn't express.
   */
  shakeKey: number;
};

/** A new password, typed twice, with feedback next to each field. */
export function NewPasswordFields({
  password,
  onPassword,
  repeated,
  onRepeated,
  onSubmit,
  invalid,
  shakeKey,
}: Props) {
  const again = useRef<InputRef>(null);
  // An empty repetition is not a mistake yet. With "abcdefgh" above, "abc" here already differs,
  // so the group is marked until the last letter is typed.
  const differs = repeated !== '' && repeated !== password;
  // Holds the words for what is still lacking, or nothing once the password is long enough; the
  // note's colour and the «Подходит» text both rest on that.
  const missing = missingCharacters(password);

  return (
    <FieldGroup invalid={invalid || differs} shakeKey={shakeKey}>
      <GroupField
        label="Новый пароль"
        value={password}
        onChangeText={onPassword}
        placeholder="От 8 символов"
        secret
        autoComplete="new-password"
        autoFocus
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={() => again.current?.focus()}
        accessibilityHint={missing ?? undefined}
        aside={
          password !== '' && (
            <Note good={!missing} typed={password}>
              {missing ?? 'Подходит'}
            </Note>
          )
        }
      />
      <GroupField
        ref={again}
        label="Ещё раз"
        accessibilityLabel="Повтори пароль"
        value={repeated}
        onChangeText={onRepeated}
        placeholder="Повтори пароль"
        secret
        invalid={differs}
        accessibilityHint={differs ? 'Не совпадает' : undefined}
        autoComplete="new-password"
        returnKeyType="go"
        onSubmitEditing={onSubmit}
        aside={
          repeated !== '' && (
            <Note good={!differs} typed={repeated}>
              {differs ? 'Не совпадает' : 'Совпадает'}
            </Note>
          )
        }
      />
    </FieldGroup>
  );
}

type NoteProps = { good: boolean; typed: string; children: string };

function Note({ good, typed, children }: NoteProps) {
  // The note's words can stay the same from key to key, as «Не совпадает» does, so the typed text
  // is handed over as well.
  const news = useSpokenAtRest(children, typed);
  const { successStrong, secondaryLabel } = useThemeColor();
  return (
    <Text
      {...news}
      // Screen readers say it with the field.
      importantForAccessibility="no"
      style={[styles.note, { color: good ? successStrong : secondaryLabel }]}
    >
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({
  note: { fontSize: 12, lineHeight: 16, fontFamily: fontFamily.textBold },
});
