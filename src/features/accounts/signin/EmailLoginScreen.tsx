/*
 * Signs a member in by email and password, in two steps on one screen. The query decides where it
 * starts: a code leads away to the invite screen, a known email skips the first step. Email,
 * password and step are held together here, so going back a step loses nothing that was typed. The
 * steps themselves only draw fields and report changes.
 */
import { Redirect, router, useLocalSearchParams } from 'expo-router';
import { useState } from 'react';
import { PASSWORD_MIN_LENGTH } from '@/contracts/accountConstants';
import { useSession } from '@/data/session/SessionProvider';
import { useMascotCue } from '@/ui/mascot';
import { haptics } from '@/ui/primitives/haptics';
import { QuietAction } from '@/ui/primitives/QuietAction';
import { goBackOr } from '@/ui/screen/goBackOr';
import { useSystemBack } from '@/ui/screen/useSystemBack';
import { CtaButton } from '@/ui/stage/CtaButton';
import { EntryScreen, EntryTop } from '../kit';
import { firstValue } from '../kit/queryValue';
import { useTypingHero, YEAR_FULL } from '../stage';
import { EmailStep } from './EmailStep';
import { loginDestination } from './loginDestination';
import { PasswordStep } from './PasswordStep';
import { useSignIn } from './useSignIn';

export function EmailLoginScreen() {
  const { next, mode, code, email } = useLocalSearchParams();
  // Any `code` in the query is enough, even an empty one; `mode=code` does the same without it.
  if (firstValue(mode) === 'code' || code !== undefined) {
    return <Redirect href={{ pathname: '/invite', params: { code: firstValue(code) } }} />;
  }
  return <EmailLogin destination={loginDestination(next)} knownEmail={firstValue(email)} />;
}

type LoginProps = { destination: string; knownEmail: string };

function EmailLogin({ destination, knownEmail }: LoginProps) {
  // The known email is only a starting value: it fills the field and opens the password step, but
  // can still be changed by going back.
  const [step, setStep] = useState<'email' | 'password'>(knownEmail ? 'password' : 'email');
  const [email, setEmail] = useState(knownEmail);
  const [password, setPassword] = useState('');
  const [cue, fire] = useMascotCue();
  const { status } = useSession();
  const { busy, error, clearError, typing, signIn } = useSignIn(destination, () => fire('poke'));
  const isAskingPassword = step === 'password';
  // Тамиро looks away from passwords.
  const hero = useTypingHero(isAskingPassword ? '' : email, step);

  // A rough test that lets "a@" through. It opens the next step and raises the year's `lit` from 8
  // to 24; it doesn't prove that the address is valid.
  const hasEmail = email.includes('@');
  const canSignIn = hasEmail && password.length >= PASSWORD_MIN_LENGTH;

  // Serves the button and the keyboard's key, which isn't held back by `disabled`. An error left
  // from an earlier password attempt is cleared, or it would greet the member again on the next
  // step.
  const askPassword = () => {
    if (!hasEmail) return;
    haptics.selection();
    fire('nod');
    clearError();
    setStep('password');
  };
  // `setStep` doesn't change `isAskingPassword` within this call, so the password step still
  // returns true after going back to the email. On the email step nothing happens here and the
  // result is false.
  useSystemBack(() => {
    if (isAskingPassword) setStep('email');
    return isAskingPassword;
  });
  // Spaces around the email are dropped, but the password goes out exactly as typed, since spaces
  // can be part of it.
  const submit = () => {
    if (canSignIn) signIn(email.trim(), password);
  };

  return (
    <EntryScreen
      hero={{ ...hero, cue }}
      year={{ lit: isAskingPassword ? YEAR_FULL : hasEmail ? 24 : 8 }}
      footer={
        isAskingPassword ? (
          <CtaButton title="Войти" onPress={submit} disabled={!canSignIn} loading={busy} />
        ) : (
          <>
            <CtaButton title="Дальше" onPress={askPassword} disabled={!hasEmail} />
            {/* A member can join another family only by its link, which asks about theirs first. */}
            {status !== 'signedIn' && (
              <QuietAction title="У меня есть код" onPress={() => router.replace('/invite')} />
            )}
          </>
        )
      }
    >
      <EntryTop onBack={() => (isAskingPassword ? setStep('email') : goBackOr('/join'))} />
      {isAskingPassword ? (
        <PasswordStep
          email={email.trim()}
          password={password}
          onPassword={typing(setPassword)}
          onSubmit={submit}
          error={error}
        />
      ) : (
        <EmailStep email={email} onEmail={typing(setEmail)} onSubmit={askPassword} />
      )}
    </EntryScreen>
  );
}
