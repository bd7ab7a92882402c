import { router } from 'expo-router';
import { StyleSheet } from 'react-native';
import { Appear, EntryScreen, EntryTitle, EntryTop } from '../kit';
import { ForgotForm } from './ForgotForm';
import { goBackOr } from './goBackOr';

export function ForgotPasswordScreen() {
  return (
    <EntryScreen>
      <EntryTop onBack={() => goBackOr('/login')} />
      <EntryTitle title="Восстановление пароля" step={1} />
      <Appear step={2} style={styles.form}>
        <ForgotForm onDone={() => router.replace('/login')} />
      </Appear>
    </EntryScreen>
  );
}

const styles = StyleSheet.create({ form: { marginTop: 16 } });
