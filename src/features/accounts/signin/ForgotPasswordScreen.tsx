/*
 * Frames the form that requests a password link, and decides where people go when they leave it.
 */
import { router } from 'expo-router';
import { StyleSheet } from 'react-native';
import { useSession } from '@/data/session/SessionProvider';
import { Appear } from '@/ui/screen/Appear';
import { goBackOr } from '@/ui/screen/goBackOr';
import { EntryScreen, EntryTitle, EntryTop } from '../kit';
import { ForgotForm } from './ForgotForm';

export function ForgotPasswordScreen() {
  // Serves both the back button and the finished form. Until the session is known to be signed in,
  // loading included, it points to the login.
  const wayOut = useSession().status === 'signedIn' ? '/today' : '/login';
  return (
    <EntryScreen>
      <EntryTop onBack={() => goBackOr(wayOut)} />
      <EntryTitle title="Восстановление пароля" step={1} />
      <Appear index={2} style={styles.form}>
        <ForgotForm onDone={() => router.replace(wayOut)} />
      </Appear>
    </EntryScreen>
  );
}

const styles = StyleSheet.create({ form: { marginTop: 16 } });
