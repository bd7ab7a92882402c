import { useEffect } from 'react';
import { useSession } from '@/data/session/SessionProvider';
import { joinNavBypass } from '@/shell/joinNavBypass';
import { leaveFor } from '@/shell/leaveFor';
import { useAttempt } from '@/ui/useAttempt';
import { DEFAULT_LOGIN_DESTINATION } from './loginDestination';

const disarm = () => {
  joinNavBypass.armed = false;
};

/** Signs a member in and takes them where they were going. */
export function useSignIn(destination: string, onFailure: () => void) {
  const { loginWithEmail } = useSession();
  const { run, ...state } = useAttempt('Не удалось войти, попробуй ещё раз', {
    haptic: true,
    leaves: true,
    onFailure: () => {
      disarm();
      onFailure();
    },
  });

  useEffect(() => disarm, []);

  const signIn = (email: string, password: string) => {
    // The guard takes new arrivals to Today, which would get in the way of any other place.
    joinNavBypass.armed = destination !== DEFAULT_LOGIN_DESTINATION;
    run(
      () => loginWithEmail(email, password),
      () => leaveFor(destination),
    );
  };

  return { ...state, signIn };
}
