/*
 * Shows who is signed in, how far the connection reaches and the current toast, above a small
 * login form and a row of session actions. The session, the connectivity and the toast live in
 * shared hooks, so the results of an action show up here by themselves. Actions runs the functions
 * and prints how they ended.
 */
import { useState } from 'react';
import { requestReconnectCheck, useConnectivity } from '@/data/offline/connectivity';
import { useSession } from '@/data/session/SessionProvider';
import { useActionToast } from '@/data/stores/actionToast';
import { Button } from '@/ui/primitives/Button';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { SpokenText } from '@/ui/spoken/SpokenText';
import { Actions } from './Actions';
import { Field } from './Field';

/** The signed-in member, the state of the connection, and actions that change them. */
export function Account() {
  const session = useSession();
  const { reach } = useConnectivity();
  const toast = useActionToast();
  const [email, setEmail] = useState('');
  const [password, setPassword] = useState('');

  // Without a member the first line falls back to the session status. The spoken text stays
  // mounted with an empty string when there is no toast.
  return (
    <>
      <ThemedText testID="session">{session.member?.displayName ?? session.status}</ThemedText>
      <ThemedText testID="reach">{reach}</ThemedText>
      <SpokenText isAlert variant="body">
        {toast?.text ?? ''}
      </SpokenText>
      {toast?.action && <Button title={toast.action.label} onPress={toast.action.run} />}

      <Field label="Почта" value={email} onChange={setEmail} />
      <Field label="Пароль" value={password} onChange={setPassword} />
      <Actions
        actions={{
          // This closure reads the fields as they were at the last render. The next entry is async
          // because Actions needs a promise to chain on.
          Войти: () => session.loginWithEmail(email, password),
          'Проверить связь': async () => requestReconnectCheck(),
          'Обновить сессию': session.refresh,
          'Скачать архив': session.exportSelfArchive,
          'Уйти из семьи': session.leaveFamily,
          'Выйти везде': session.signOutAll,
          Выйти: session.signOut,
        }}
      />
    </>
  );
}
