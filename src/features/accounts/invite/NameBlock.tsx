/*
 * Asks an invited person for their name and, if they are under 18, explains that an adult will
 * confirm them. For a minor the joining happens from here, so this step also shows its error.
 */
import { StyleSheet, Text } from 'react-native';
import { fontFamily, useThemeColor } from '@/design';
import { ErrorNote } from '@/ui/fields/ErrorNote';
import { nameInput } from '@/ui/fields/nameInput';
import { typesetSmall } from '@/ui/typeset';
import { EntryTitle } from '../kit';
import { TurnIn } from '../kit/TurnIn';
import { BigField } from '../stage';

type Props = {
  name: string;
  onName: (name: string) => void;
  /**
   * Called by the keyboard's button with no look at the name, so the caller must handle a blank
   * one.
   */
  onNext: () => void;
  /** Under 18, this is the last question. */
  minor: boolean;
  /**
   * Shown only to minors. Adults go on to `AboutStep`, which shows the same error itself.
   */
  error: string | null;
};

export function NameBlock({ name, onName, onNext, minor, error }: Props) {
  const { secondaryLabel } = useThemeColor();
  return (
    <TurnIn>
      <EntryTitle beforeField title="Как тебя зовут?" />
      <BigField
        {...nameInput}
        label="Твоё имя"
        value={name}
        onChangeText={onName}
        placeholder="Имя"
        autoFocus
        autoComplete="given-name"
        returnKeyType="next"
        submitBehavior="submit"
        onSubmitEditing={onNext}
      />
      {minor && (
        <Text style={[styles.note, { color: secondaryLabel }]}>
          {typesetSmall('Взрослые в семье получат просьбу и подтвердят вход.')}
        </Text>
      )}
      {minor && error && <ErrorNote>{error}</ErrorNote>}
    </TurnIn>
  );
}

const styles = StyleSheet.create({
  note: { marginBottom: 8, fontSize: 15, lineHeight: 20, fontFamily: fontFamily.text },
});
