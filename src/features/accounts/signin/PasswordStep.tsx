/*
 * Asks for the password of an email address entered earlier and offers a way out to members who
 * forgot it. The password and the error belong to the parent: each edit goes up through
 * `onPassword`, and the keyboard's action key calls `onSubmit`. The one piece of local state is
 * whether the reset sheet is open. That sheet holds a form that starts from the same email, and
 * both closing the sheet and finishing the form end in the same handler.
 */
import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { fontFamily, useThemeColor } from '@/design';
import { ErrorNote } from '@/ui/fields/ErrorNote';
import { PressScale } from '@/ui/primitives/PressScale';
import { Appear } from '@/ui/screen/Appear';
import { Sheet } from '@/ui/sheet/Sheet';
import { useSheetBody } from '@/ui/sheet/useSheetBody';
import { EntryTitle } from '../kit';
import { OffStage } from '../kit/OffStage';
import { BigField } from '../stage';
import { ForgotForm } from './ForgotForm';

type Props = {
  email: string;
  password: string;
  onPassword: (password: string) => void;
  onSubmit: () => void;
  error: string | null;
};

export function PasswordStep({ email, password, onPassword, onSubmit, error }: Props) {
  const [isForgotten, setForgotten] = useState(false);
  // The key goes to `ForgotForm`. Whenever it changes, React mounts a new form, so text and
  // results from the previous one are dropped.
  const { key } = useSheetBody(isForgotten);
  const closeSheet = () => setForgotten(false);

  // `submitBehavior="submit"` sends the submit event without blurring the field. The keyboard
  // therefore stays up, and after a failed attempt the password can be corrected right away.
  return (
    <>
      <EntryTitle beforeField title="Твой пароль" subtitle={email} step={1} />
      <Appear index={2}>
        <BigField
          label="Пароль"
          value={password}
          onChangeText={onPassword}
          placeholder="Пароль"
          secret
          autoComplete="current-password"
          autoFocus
          returnKeyType="go"
          submitBehavior="submit"
          onSubmitEditing={onSubmit}
        />
      </Appear>
      {error && <ErrorNote>{error}</ErrorNote>}
      <ForgotLink onPress={() => setForgotten(true)} />
      <Sheet visible={isForgotten} title="Новый пароль по ссылке" onClose={closeSheet}>
        <OffStage>
          <ForgotForm key={key} initialEmail={email} onDone={closeSheet} />
        </OffStage>
      </Sheet>
    </>
  );
}

/**
 * The text line is just 20 high, so the minimum height of 44 and the `hitSlop` give the finger a
 * larger target.
 */
function ForgotLink({ onPress }: { onPress: () => void }) {
  const { label } = useThemeColor();
  return (
    <PressScale accessibilityRole="button" hitSlop={6} onPress={onPress} style={styles.link}>
      <Text style={[styles.linkText, { color: label }]}>Не помню пароль</Text>
    </PressScale>
  );
}

const styles = StyleSheet.create({
  link: { minHeight: 44, alignSelf: 'flex-start', justifyContent: 'center' },
  linkText: {
    fontSize: 15,
    lineHeight: 20,
    fontFamily: fontFamily.textBold,
    textDecorationLine: 'underline',
  },
});
