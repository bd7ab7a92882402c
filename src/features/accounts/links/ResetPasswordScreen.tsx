/*
 * Sets a new password by an emailed link and then opens Today. The token passes two gates: its
 * form is tested on the device, then the service is asked whether it was used. The password form
 * is shown while that answer is awaited, so nobody waits for a check that usually changes nothing
 * on screen. A failed save asks the service again, because the request may have worked although
 * its answer was lost.
 */
import { router, useLocalSearchParams } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ISSUED_EMAIL_TOKEN, PASSWORD_MIN_LENGTH } from '@/contracts/accountConstants';
import { useSession } from '@/data/session/SessionProvider';
import { showActionToast } from '@/data/stores/actionToast';
import { leaveFor } from '@/shell/leaveFor';
import { ErrorNote } from '@/ui/fields/ErrorNote';
import { Appear } from '@/ui/screen/Appear';
import { CtaButton } from '@/ui/stage/CtaButton';
import { useAttempt } from '@/ui/useAttempt';
import { EntryScreen, EntryTitle, EntryTop } from '../kit';
import { onlyValue } from '../kit/queryValue';
import { DeadLinkScreen } from './DeadLinkScreen';
import { NewPasswordFields } from './NewPasswordFields';
import { isSpent, useIsSpent } from './useIsSpent';

/** Deep link from the email for a forgotten password. */
export function ResetPasswordScreen() {
  const token = onlyValue(useLocalSearchParams().token);
  return ISSUED_EMAIL_TOKEN.test(token) ? (
    <IssuedLink token={token} />
  ) : (
    <DeadLinkScreen reason="broken" />
  );
}

function IssuedLink({ token }: { token: string }) {
  // `useIsSpent` starts as false, so the form comes first. A late "spent" replaces it, and what
  // was typed so far is gone.
  return useIsSpent(token) ? <DeadLinkScreen reason="spent" /> : <NewPassword token={token} />;
}

function NewPassword({ token }: { token: string }) {
  const { resetPassword } = useSession();
  const [password, setPassword] = useState('');
  const [repeated, setRepeated] = useState('');
  const [failures, setFailures] = useState(0);
  const [isPerhapsSaved, setPerhapsSaved] = useState(false);
  const { busy, error, run, typing } = useAttempt('Не удалось сохранить, попробуй ещё раз', {
    haptic: true,
    leaves: true,
    // The count goes up before the wait, so the fields react without the second request. If that
    // check fails for want of a connection, `isSpent` gives false and the form stays, with both
    // passwords, for another try.
    onFailure: async () => {
      setFailures((count) => count + 1);
      // If only the answer was lost, the password is saved, and the link can't be used again.
      if (await isSpent(token)) setPerhapsSaved(true);
    },
  });

  // Equality alone would accept two empty fields; the length condition rules that out.
  const isReady = password.length >= PASSWORD_MIN_LENGTH && repeated === password;

  // The toast must follow the wait: a rejected reset skips it and passes the failure on to `run`.
  const savePassword = async () => {
    await resetPassword(token, password);
    showActionToast({ text: 'Пароль сохранён' });
  };
  const save = () => {
    // The keyboard's key calls `save` directly, past the disabled button, so readiness is checked
    // here too.
    if (isReady) run(savePassword, () => leaveFor('/(tabs)/today'));
  };

  // Has to stay below the hooks, whose order must be the same on every render.
  if (isPerhapsSaved) return <DeadLinkScreen reason="perhapsSaved" />;
  return (
    <EntryScreen
      footer={
        <CtaButton title="Сохранить и войти" onPress={save} disabled={!isReady} loading={busy} />
      }
    >
      <EntryTop onBack={() => router.replace('/login')} />
      <EntryTitle
        beforeField
        title="Новый пароль"
        subtitle="Придумай пароль — минимум 8 символов. После сохранения сразу войдёшь в семью."
        step={1}
      />
      <Appear index={2} style={styles.fields}>
        <NewPasswordFields
          password={password}
          onPassword={typing(setPassword)}
          repeated={repeated}
          onRepeated={typing(setRepeated)}
          onSubmit={save}
          invalid={error !== null}
          shakeKey={failures}
        />
      </Appear>
      {error && (
        <View style={styles.error}>
          <ErrorNote>{error}</ErrorNote>
        </View>
      )}
    </EntryScreen>
  );
}

const styles = StyleSheet.create({ fields: { marginTop: 20 }, error: { marginTop: 12 } });
